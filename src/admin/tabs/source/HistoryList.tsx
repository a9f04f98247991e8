import { type ReactNode, useState } from "react";
import { FormattedMessage } from "react-intl";
import { dayjs } from "../../../core/support/dates/dates";
import Empty from "../../../ui/loading/Empty";
import "./source.css";

type Dated = { id?: string | null; createdAt?: string | null };

type Props<Entry> = {
  /** The newest first. */
  entries: readonly Entry[];
  /** Opens the newest by itself. */
  opensNewest?: boolean;
  /** What a line says beside the time. */
  note: (entry: Entry) => ReactNode;
  /** Shows the chosen entry. */
  children: (entry: Entry) => ReactNode;
};

/** What became of something over time: a line for each entry, and the chosen one beside them. */
export default function HistoryList<Entry extends Dated>(props: Props<Entry>) {
  const { entries, opensNewest, note, children } = props;
  const [selected, select] = useState<Dated["id"]>();
  const shown = entries.find(({ id }) => id === selected) ?? (opensNewest ? entries[0] : undefined);
  if (entries.length === 0) {
    return <Empty title={<FormattedMessage id="admin.script.no-history" defaultMessage="No history" />} />;
  }
  return (
    <div className="history-list">
      <ul>
        {entries.map((entry) => (
          <li key={entry.id}>
            <button type="button" aria-current={entry === shown} onClick={() => select(entry.id)}>
              <span>{dayjs(entry.createdAt).format("DD MMM YYYY")}</span>
              <span>{dayjs(entry.createdAt).format("ddd LT")}</span>
              <span>{note(entry)}</span>
            </button>
          </li>
        ))}
      </ul>
      {shown && children(shown)}
    </div>
  );
}
