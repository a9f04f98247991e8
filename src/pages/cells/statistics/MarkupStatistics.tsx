import { useLatest } from "../../../core/support/useLatest";
import { StatisticsModel } from "../../../dispatch/statistics/StatisticsModel";
import ListSkeleton from "../../../ui/components/ListSkeleton";
import LoadFailed from "../../../ui/components/LoadFailed";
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
    const reply = await StatisticsModel.Instance.runQuery(query);
    return reply.data?.queryStatistics ?? { users: [], results: [] };
  }, [query]);

  if (!query) return "Configuration error";
  return (
    <CellCard cell={cell}>
      {data && <UserTrackerStatistics statistics={data} settings={cell} />}
      {!data && (error ? <LoadFailed error={error} onRetry={retry} /> : <ListSkeleton rows={4} />)}
    </CellCard>
  );
}
