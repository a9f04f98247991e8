import { lazy, Suspense } from "react";
import { retriable } from "../../ui/components/retriable";
import ScrollArea from "../../ui/components/ScrollArea";
import { ofUser } from "./ofUser";
import StatisticsTable, { type StatisticsBlock } from "./StatisticsTable";
import type { TabContentProps } from "./TabContentProps";

const StatisticsSource = lazy(retriable(() => import("../../dispatch/statistics/StatisticsSource")));

/** How often somebody did what the org wants to see counted. */
export default function StatisticsTab({
  margin,
  id,
  options,
}: TabContentProps<{ stats?: StatisticsBlock[] }>) {
  const blocks = options.stats;
  if (!Array.isArray(blocks)) return null;
  return (
    <ScrollArea margin={margin}>
      <Suspense>
        {blocks.map(
          (block, index) =>
            block.query && (
              <StatisticsSource key={index} query={ofUser(block.query, id)}>
                {({ results }) => <StatisticsTable block={block} results={results ?? []} />}
              </StatisticsSource>
            ),
        )}
      </Suspense>
    </ScrollArea>
  );
}
