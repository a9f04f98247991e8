import { type ListWatcherProps, useGivenList } from "./useGivenList";
import { useTrackers } from "./useTrackers";

type Entry = NonNullable<ReturnType<typeof useTrackers>>[number];

/** Gives the org's trackers to a place that keeps them itself. */
export default function TrackerListWatcher({ admin = false, onResult, children }: ListWatcherProps<Entry>) {
  useGivenList(useTrackers(admin), onResult);
  return children;
}
