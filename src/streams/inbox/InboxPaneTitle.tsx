export default function InboxPaneTitle({ title }: { title?: string }) {
  return title ? <h2 className="inbox-pane-title">{title}</h2> : null;
}
