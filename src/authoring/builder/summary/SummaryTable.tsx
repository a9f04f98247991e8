/*
 * Draws a table with a column for each item in `data` and a line for each entry found at `rows`.
 * summaryEntries pairs the entries with their keys, and summaryText fills each cell from them.
 */
import type { SummaryOf } from "../../sections/BuilderSection";
import SummaryLabel from "./SummaryLabel";
import { summaryEntries, summaryText } from "./summaryTexts";

type Props = { document: object; block: SummaryOf<"table"> };

/** The entries of a list or an object, a line each. */
export default function SummaryTable({ document, block }: Props) {
  const { title, rows, data, empty } = block;
  // A path that leads nowhere gives an empty list, so the table then shows its head and, if the
  // block has one, the `empty` text across all columns.
  const entries = summaryEntries(document, rows);
  return (
    <>
      {title && (
        <h4>
          <SummaryLabel of={title} />
        </h4>
      )}
      <table className="summary-table">
        <thead>
          <tr>
            {data.map((item) => (
              <th key={item.title} scope="col">
                <SummaryLabel of={item.title} />
              </th>
            ))}
          </tr>
        </thead>
        <tbody>
          {entries.map(([key, entry]) => (
            <tr key={key}>
              {data.map((item) => (
                <td key={item.title}>{summaryText(item, entry, key)}</td>
              ))}
            </tr>
          ))}
          {empty && entries.length === 0 && (
            <tr>
              <td colSpan={data.length}>{empty}</td>
            </tr>
          )}
        </tbody>
      </table>
    </>
  );
}
