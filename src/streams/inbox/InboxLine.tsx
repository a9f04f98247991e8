import { FormattedMessage } from "react-intl";
import { Platform } from "../../core/support/Platform";
import type { InboxEntry } from "../../dispatch/inbox/InboxEntry";
import DateText from "../../ui/components/DateText";

export default function InboxLine({ entry, onClick }: { entry: InboxEntry; onClick: () => void }) {
  const { name, nameStyle, title, description, createdAt, updatedAt } = entry;
  return (
    <li>
      <button type="button" className="plain-button inbox-line" onClick={onClick}>
        <span className={`inbox-badge badge-${nameStyle}`}>{name}</span>
        <span className="inbox-title" dir="auto">
          {title}
        </span>
        <span className="inbox-description text-muted" dir="auto">
          {description}
        </span>
        <span className="inbox-date text-muted">
          <DateText date={createdAt} format={Platform.isLargeFormat ? "lll" : "fromNow"} />
          {!Platform.isLargeFormat && updatedAt !== createdAt && (
            <>
              {" · "}
              <FormattedMessage id="inbox.last.updated" defaultMessage="last update" />
              <DateText date={updatedAt} format="fromNow" />
            </>
          )}
        </span>
      </button>
    </li>
  );
}
