import { useEffect } from "react";
import { formatNumber } from "../../core/support/numbers";
import { useStableCallback } from "../../core/support/useStableCallback";
import FaIcon from "../../ui/components/FaIcon";
import { IconColorTable } from "../../ui/components/IconColorTable";
import { type StatisticsLine, type StatisticsResult, statisticsRows } from "./statisticsRows";

export type StatisticsBlock = { title?: string; query?: string; lines?: StatisticsLine[] };

export type StatisticsTableProps = {
  block: StatisticsBlock;
  /** Given by the source around it, once they are there. */
  results?: { results?: readonly StatisticsResult[] | null } | null;
  onReady: () => void;
};

export default function StatisticsTable({ block, results, onReady }: StatisticsTableProps) {
  const isReady = Boolean(results);
  const announce = useStableCallback(onReady);
  useEffect(() => {
    if (isReady) announce();
  }, [isReady, announce]);
  if (!results) return null;
  return (
    <section>
      <h2 className="profile-statistics-title">{block.title}</h2>
      <table className="table table-sm profile-table">
        <tbody>
          {statisticsRows(results.results ?? [], block.lines).map(({ icon, title, count }, index) => (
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
