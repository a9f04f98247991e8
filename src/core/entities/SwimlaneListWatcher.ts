import type { ResultOf } from "../server/graphql";
import { SwimlaneService } from "./SwimlaneService";
import { type ListWatcherProps, useGivenList } from "./useGivenList";
import { useWatchedList } from "./useWatchedList";

type Swimlane = NonNullable<NonNullable<ResultOf<SwimlaneService["listQuery"]>["swimlanes"]>[number]>;

/** Gives the org's swimlanes to the place that shows them. */
export default function SwimlaneListWatcher({ admin, onResult, children }: ListWatcherProps<Swimlane>) {
  const swimlanes = useWatchedList(
    admin && (() => SwimlaneService.Instance.list()),
    (data) => data.swimlanes,
  );
  useGivenList(swimlanes, onResult);
  return children;
}
