import { FormattedMessage } from "react-intl";
import type { TextId } from "../../locales/TextId";

type EmptyStateProps = { icon?: string; messageId?: TextId };

/** Fills a screen that has nothing to show yet. */
export default function EmptyState({ icon, messageId }: EmptyStateProps) {
  return (
    <div className="empty-state text-muted" style={{ paddingTop: "20%" }}>
      {icon && <i aria-hidden className={icon} style={{ fontSize: 120, color: "#ddd" }} />}
      {messageId && (
        <p style={{ maxWidth: 300, margin: "16px auto" }}>
          <FormattedMessage id={messageId} />
        </p>
      )}
    </div>
  );
}
