import { formatNumber } from "../../core/support/numbers/numbers";
import FaIcon from "../../ui/icons/FaIcon";
import { IconColorTable } from "../../ui/icons/IconColorTable";
import { type StatisticsLine, type StatisticsResult, statisticsRows } from "./statisticsRows";

export type StatisticsBlock = { title?: string; query?: string; lines?: StatisticsLine[] };

type StatisticsTableProps = { block: StatisticsBlock; results: readonly StatisticsResult[] };

export default function StatisticsTable({ block, results }: StatisticsTableProps) {
  return (
    <section>
      <h2 className="profile-statistics-title">{block.title}</h2>
      <table className="table table-sm profile-table">
        <tbody>
          {statisticsRows(results, block.lines).map(({ icon, title, count }, index) => (
            <tr key={index}>
              <td style={{ width: 36 }}>
                <FaIcon icon={IconColorTable.iconClass(icon || "star") ?? ""} />
              </td>
              <td>{title}</td>
              <td className="profile-table-count">{formatNumber(count, "0,0")}</td>
            </tr>
          ))}
        </tbody>
      </table>
    </section>
  );
}
