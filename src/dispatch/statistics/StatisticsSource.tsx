import type { ReactNode } from "react";
import { useLatest } from "../../core/support/state/useLatest";
import WhenLoaded from "../../ui/loading/WhenLoaded";
import { type QueryStatistics, StatisticsModel } from "./StatisticsModel";

type StatisticsSourceProps = { query: string; children: (results: QueryStatistics) => ReactNode };

/** Draws the answer to a statistics query. The earlier one stays until the next is there. */
export default function StatisticsSource({ query, children }: StatisticsSourceProps) {
  const results = useLatest(() => loadStatistics(query), [query], { keep: true });
  return <WhenLoaded of={results}>{children}</WhenLoaded>;
}

async function loadStatistics(query: string): Promise<QueryStatistics> {
  const { data } = await StatisticsModel.Instance.runQuery(query);
  if (!data?.queryStatistics) throw new Error(`No statistics for ${query}`);
  return data.queryStatistics;
}
