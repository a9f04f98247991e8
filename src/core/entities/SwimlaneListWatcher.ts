import { type ListWatcherProps, useGivenList } from "./useGivenList";
import { useSwimlanes } from "./useSwimlanes";

type Entry = NonNullable<ReturnType<typeof useSwimlanes>>[number];

/** Gives the org's swimlanes to a place that keeps them itself. */
export default function SwimlaneListWatcher({ admin = false, onResult, children }: ListWatcherProps<Entry>) {
  useGivenList(useSwimlanes(admin), onResult);
  return children;
}
