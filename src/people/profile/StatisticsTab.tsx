import { lazy, Suspense, useState } from "react";
import { getActive } from "../../core/programs/programDays";
import { AppContext } from "../../core/server/AppContext";
import { SessionService } from "../../core/server/SessionService";
import ScrollArea from "../../ui/layout/ScrollArea";
import { retriable } from "../../ui/loading/retriable";
import { ofUser } from "./ofUser";
import StatisticsTable, { type StatisticsBlock } from "./StatisticsTable";
import type { TabContentProps } from "./TabContentProps";

const OwnProgramStats = lazy(retriable(() => import("../../programs/profile/OwnProgramStats")));
const StatisticsSource = lazy(retriable(() => import("../../dispatch/statistics/StatisticsSource")));

/** How often somebody did what the org wants to see counted. Who is in a program sees how they do in that. */
export default function StatisticsTab({
  margin,
  id,
  options,
}: TabContentProps<{ stats?: StatisticsBlock[] }>) {
  const [program] = useState(() =>
    id === AppContext.userId ? getActive(SessionService.Instance.getPrograms())[0] : undefined,
  );
  const blocks = options.stats;
  if (!Array.isArray(blocks)) return null;
  if (program) return <OwnProgramStats program={program} margin={margin} />;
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
