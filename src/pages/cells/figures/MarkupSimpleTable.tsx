import CellCard from "../CellCard";
import type { CellProps } from "../CellProps";

type SimpleTableSettings = { data?: { rows?: (string | number)[][] } };

/** A table whose texts stand in the page's document. */
export default function MarkupSimpleTable({ cell }: CellProps<SimpleTableSettings>) {
  const rows = cell.data?.rows ?? [];
  return (
    <CellCard cell={cell}>
      {rows.length > 0 && (
        <table className="cell-table">
          <tbody>
            {rows.map((row, index) => (
              <tr key={index}>
                {row.map((text, column) => (
                  <td key={column}>
                    <bdi>{text}</bdi>
                  </td>
                ))}
              </tr>
            ))}
          </tbody>
        </table>
      )}
    </CellCard>
  );
}
