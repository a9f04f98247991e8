import { FormattedMessage } from "react-intl";
import InboxBadge from "./InboxBadge";
import type { InboxOptions } from "./InboxOptions";
import InboxPaneTitle from "./InboxPaneTitle";
import InboxStepActions, { type InboxStepActionsProps } from "./InboxStepActions";
import InboxTitle from "./InboxTitle";

export type InboxStepPaneProps = InboxStepActionsProps & {
  opts: InboxOptions;
  /** The entry left the inbox while it was open. */
  isGone: boolean;
};

/** Where the entry stands, and what can be done about it. */
export default function InboxStepPane({ opts, isGone, ...actions }: InboxStepPaneProps) {
  const { entry } = actions;
  return (
    <div className="inbox-step">
      <InboxPaneTitle title={opts.rightTitle} />
      <div className="inbox-task">
        <InboxBadge entry={entry} />
        <h3>
          <InboxTitle entry={entry} />
        </h3>
        <p className="text-muted">
          <bdi>{entry.description}</bdi>
        </p>
      </div>
      {isGone ? (
        <p role="status" className="inbox-gone">
          <FormattedMessage id="inbox.gone" defaultMessage="This is no longer in your inbox." />
        </p>
      ) : (
        <InboxStepActions {...actions} />
      )}
    </div>
  );
}
