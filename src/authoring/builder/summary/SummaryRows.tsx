/*
 * Draws a table with one line per item, its title as the heading and its text beside it.
 */
import type { SummaryItem } from "../../sections/BuilderSection";
import SummaryLabel from "./SummaryLabel";
import { summaryText } from "./summaryTexts";

/**
 * Not always a whole document: the graph's dialog passes the value of one box or arrow.
 */
type Props = { document: unknown; data: readonly SummaryItem[] };

/** Single values below each other. */
export default function SummaryRows({ document, data }: Props) {
  return (
    <table className="summary-table is-rows">
      <tbody>
        {data.map((item) => (
          <tr key={item.title}>
            <th scope="row">
              <SummaryLabel of={item.title} />
            </th>
            <td>{summaryText(item, document)}</td>
          </tr>
        ))}
      </tbody>
    </table>
  );
}
