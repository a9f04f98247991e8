import { lazy, Suspense, useState } from "react";
import LoadFailed from "../../ui/components/LoadFailed";
import LoadingSpinner from "../../ui/components/LoadingSpinner";
import { retriable } from "../../ui/components/retriable";
import ScrollArea from "../../ui/components/ScrollArea";
import { ofUser } from "./ofUser";
import StatisticsTable, { type StatisticsBlock } from "./StatisticsTable";
import type { TabContentProps } from "./TabContentProps";
import { useAttempts } from "./useAttempts";

const StatisticsSource = lazy(retriable(() => import("../../dispatch/statistics/StatisticsSource")));

/** How often somebody did what the org wants to see counted. */
export default function StatisticsTab({
  margin,
  id,
  options,
}: TabContentProps<{ stats?: StatisticsBlock[] }>) {
  /** The blocks whose figures have arrived. */
  const [loaded, setLoaded] = useState<ReadonlySet<number>>(new Set());
  const { attempt, hasFailed, fail, retry } = useAttempts();
  const blocks = options.stats;
  if (!Array.isArray(blocks)) return null;
  const waiting = blocks.filter(({ query }, index) => query && !loaded.has(index)).length;
  return (
    <ScrollArea margin={margin}>
      <LoadingSpinner sending={waiting > 0 && !hasFailed} />
      {hasFailed && <LoadFailed onRetry={retry} />}
      <Suspense>
        {blocks.map(
          (block, index) =>
            block.query && (
              <StatisticsSource key={`${attempt} ${index}`} query={ofUser(block.query, id)} onFailure={fail}>
                <StatisticsTable
                  block={block}
                  onReady={() => setLoaded((before) => new Set(before).add(index))}
                />
              </StatisticsSource>
            ),
        )}
      </Suspense>
    </ScrollArea>
  );
}
