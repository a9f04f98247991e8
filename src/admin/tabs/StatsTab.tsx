import { formatNumber } from "../../core/support/numbers";
import type { AdminTabProps } from "../frame/AdminTabProps";
import "./tabs.css";

/** Counters of the record. */
export default function StatsTab({ opts: { stats } }: AdminTabProps) {
  return (
    <table className="record-table stats-table">
      <tbody>
        {stats?.map.map(([label, key]) => (
          <tr key={key}>
            <th scope="row">{label}</th>
            <td>{formatNumber(Number(stats.data[key] || 0), "0,0")}</td>
          </tr>
        ))}
      </tbody>
    </table>
  );
}
