import { formatNumber } from "../../core/support/numbers/numbers";
import type { Counters } from "../frame/AdminViewOptions";
import "./tabs.css";

type Props = { data: Counters; map: readonly (readonly [label: string, key: string])[] };

export default function CounterTable({ data, map }: Props) {
  return (
    <table className="record-table stats-table">
      <tbody>
        {map.map(([label, key]) => (
          <tr key={key}>
            <th scope="row">{label}</th>
            <td>{formatNumber(Number(data[key] || 0), "0,0")}</td>
          </tr>
        ))}
      </tbody>
    </table>
  );
}
