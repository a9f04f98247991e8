import type { ResultOf } from "../server/graphql";
import { TrackerAdminModel } from "./TrackerAdminModel";
import { type ListWatcherProps, useGivenList } from "./useGivenList";
import { useWatchedList } from "./useWatchedList";

type Tracker = NonNullable<NonNullable<ResultOf<TrackerAdminModel["listQuery"]>["trackers"]>[number]>;

/** Gives the org's trackers to the place that shows them. */
export default function TrackerListWatcher({ admin, onResult, children }: ListWatcherProps<Tracker>) {
  const trackers = useWatchedList(
    admin && (() => TrackerAdminModel.Instance.list()),
    (data) => data.trackers,
  );
  useGivenList(trackers, onResult);
  return children;
}
