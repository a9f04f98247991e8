import { useSession } from "../../core/server/useSession";
import { WorkflowInbox } from "../../ui/embedded";
import ScreenTitle from "../../ui/layout/ScreenTitle";

export default function InboxScreen({ opts }: { opts?: string }) {
  const session = useSession();
  return (
    <div className="screen-column">
      <ScreenTitle id="title.inbox" label="Your inbox" />
      <WorkflowInbox opts={opts ? session.getNavigationOptions(opts) : undefined} />
    </div>
  );
}
