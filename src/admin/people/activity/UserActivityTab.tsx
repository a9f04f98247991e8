import { DispatchFeed } from "../../../ui/embedded";

/** A person's dispatches, the newest first. */
export default function UserActivityTab({ userId }: { userId: string }) {
  return (
    <div className="user-activity">
      <DispatchFeed query={`given user [${userId}] from all time desc`} marginString="100%" />
    </div>
  );
}
