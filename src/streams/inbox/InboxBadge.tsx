import type { InboxEntry } from "../../dispatch/inbox/InboxEntry";

/** The step at which an entry stands, in the colour that the rule gives it. */
export default function InboxBadge({ entry: { name, nameStyle } }: { entry: InboxEntry }) {
  return name ? <span className={`inbox-badge badge-${nameStyle}`}>{name}</span> : null;
}
