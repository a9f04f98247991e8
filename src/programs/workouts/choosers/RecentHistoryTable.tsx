/*
 * Lists dispatches in a small table, one row each with the day and the stored content title. The
 * rows keep the order of `ls`; nothing is sorted or cut here.
 */
import { FormattedMessage } from "react-intl";
import { dayjs } from "../../../core/support/dates/dates";
import type { Dispatch } from "../../../dispatch/record/Dispatch";
import { asText } from "../../../expressions/templates/asText";
import "./choosers.css";

/** What the member chose on other days. */
export default function RecentHistoryTable({ ls }: { ls: readonly Dispatch[] }) {
  // Otherwise the heading would stand over an empty table.
  if (ls.length === 0) return null;
  // Days are written without their year, as in "Mon, Mar 4".
  return (
    <table className="recent-history">
      <thead>
        <tr>
          <th colSpan={2}>
            <FormattedMessage id="workout.history" defaultMessage="Recent History" />
          </th>
        </tr>
      </thead>
      <tbody>
        {ls.map(({ id, when, values }) => (
          <tr key={id}>
            <td>{dayjs(when).format("ddd, MMM D")}</td>
            <td>{asText(values?.contentTitle)}</td>
          </tr>
        ))}
      </tbody>
    </table>
  );
}
