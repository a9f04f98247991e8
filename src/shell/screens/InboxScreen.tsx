import { useSession } from "../../core/server/useSession";
import ScreenTitle from "../../ui/components/ScreenTitle";
import { WorkflowInbox } from "../../ui/embedded";

export default function InboxScreen({ opts }: { opts?: string }) {
  const session = useSession();
  return (
    <div className="screen-column">
      <ScreenTitle id="title.inbox" label="Your inbox" />
      <WorkflowInbox opts={opts ? session.getNavigationOptions(opts) : undefined} />
    </div>
  );
}
