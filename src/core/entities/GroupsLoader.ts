import { AppContext } from "../server/AppContext";
import { GroupsByUserService } from "../server/GroupsByUserService";
import { GroupService } from "./GroupService";
import { type ListWatcherProps, useGivenList } from "./useGivenList";
import { useWatchedList } from "./useWatchedList";

type Group = { id?: string | null; name?: string | null };

/** Gives groups to the place that shows them: all of the org for its admins, for others their own. */
export default function GroupsLoader({ admin, onResult, children }: ListWatcherProps<Group>) {
  const all = useWatchedList(admin && (() => GroupService.Instance.list()), (data) => data.groups);
  const own = useWatchedList(
    !admin && (() => GroupsByUserService.Instance.watch({ id: AppContext.userId })),
    (data) => data.groupsByUserId,
  );
  useGivenList<Group>(all ?? own, onResult);
  return children;
}
