import { useEffect, useSyncExternalStore } from "react";
import { useLatest } from "../../../core/support/state/useLatest";
import { debounce } from "../../../core/support/timing/debounce";
import { listLag, sentLag } from "../../../core/support/timing/lateLists";
import type { Dispatch } from "../../../dispatch/record/Dispatch";
import { dispatchAnswers } from "../../../dispatch/service/dispatchAnswers";
import { dispatchSender } from "../../../dispatch/service/dispatchSender";
import { LocalDispatches } from "../../../dispatch/service/LocalDispatches";
import { settleTime } from "../../../dispatch/service/readDispatch";
import { type QueryStatistics, StatisticsModel } from "../../../dispatch/statistics/StatisticsModel";
import { say } from "../../../locales/say";
import ListSkeleton from "../../../ui/loading/ListSkeleton";
import LoadFailed from "../../../ui/loading/LoadFailed";
import CellCard from "../CellCard";
import type { CellProps } from "../CellProps";
import type { StatisticsColumn } from "./trackerColumns";
import UserTrackerStatistics from "./UserTrackerStatistics";

export type StatisticsSettings = {
  /** Whom and what to count, in the server's language for statistics. */
  query?: string;
  stats?: StatisticsColumn[];
  /** Of the entries behind a number, as "from +1 to -2 weeks". */
  range?: string;
  /** The page that a person's name leads to. */
  link?: string;
  /** Days are counted back from here once it has passed. */
  end?: string;
};

/** Who has entered how much, and how long ago. */
export default function MarkupStatistics({ cell }: CellProps<StatisticsSettings>) {
  const { query } = cell;
  const { data, error, retry } = useLatest(async () => {
    if (!query) return;
    const readAt = Date.now() - settleTime;
    const { data } = await StatisticsModel.Instance.runQuery(query);
    return { ...data?.queryStatistics, readAt };
  }, [query]);
  // Read earlier, a number may lack what stands in it already, and would go back for a while.
  useEffect(() => {
    const count = debounce(retry, listLag - sentLag);
    const stop = dispatchAnswers.listen(count);
    return () => {
      stop();
      count.cancel();
    };
  }, [retry]);
  useSyncExternalStore(LocalDispatches.listen, () => LocalDispatches.changes);

  if (!query) return say("markup.misconfigured", "Configuration error");
  return (
    <CellCard cell={cell}>
      {data && <UserTrackerStatistics statistics={withNewEntries(data)} settings={cell} />}
      {!data && (error ? <LoadFailed error={error} onRetry={retry} /> : <ListSkeleton rows={4} />)}
    </CellCard>
  );
}

type Counted = Partial<QueryStatistics> & { readAt: number };
type Counts = Pick<QueryStatistics, "users" | "results">;

/** What was written here counts from the first moment on. */
function withNewEntries({ users = [], results, start, end, readAt }: Counted): Counts {
  /** The server may have counted what waits for an answer that was lost. */
  const isCounted = ({ userId, trackerId, createdAt }: Dispatch) =>
    results?.some(
      (counted) =>
        counted.userId === userId &&
        counted.trackerId === trackerId &&
        Date.parse(counted.latestActivity ?? "") >= Date.parse(createdAt ?? ""),
    );
  const stored = new Set(LocalDispatches.createdSince(readAt).map(({ id }) => id));
  const isNew = (dispatch: Dispatch) => {
    const item = dispatchSender.items.find(({ id }) => id === dispatch.id);
    if (!item) return stored.has(dispatch.id);
    return !item.content.id && !(item.attempts > 0 && isCounted(dispatch));
  };
  const isInTime = ({ when }: Dispatch) => (start ?? when) <= when && when <= (end ?? when);
  const written = LocalDispatches.missingIn({ dispatches: [], readAt }, isNew)
    .filter(isInTime)
    .map(
      ({ userId = null, trackerId = null, trackerHandle = null, trackerName = null, createdAt = null }) => ({
        ...{ userId, trackerId, trackerHandle, trackerName, userName: null, trackerIcon: null },
        count: 1,
        latestActivity: createdAt,
      }),
    );
  return { users, results: [...(results ?? []), ...written] };
}
