import { useEffect, useState } from "react";
import { formatNumber } from "../../core/support/numbers/numbers";
import { useStableCallback } from "../../core/support/state/useStableCallback";
import { DataExporter } from "../../dispatch/export/DataExporter";
import { ProgramService } from "../../programs/services/ProgramService";
import ProgramQueryResultTable from "./ProgramQueryResultTable";
import QueryBox, { type QueryView } from "./QueryBox";
import { programQueryHelp } from "./queryHelp";
import RunState from "./RunState";
import TesterPage from "./TesterPage";
import { useTestRun } from "./useTestRun";

const findParticipants = async (query: string) =>
  (await ProgramService.Instance.programQuery(query))?.entries ?? [];
const countParticipants = async (query: string) => (await ProgramService.Instance.count(query))?.count ?? 0;

/** Runs queries for those who take part in programs. */
export default function ProgramQueryPage() {
  const [view, setView] = useState<QueryView>("stream");
  const isCount = view === "count";
  // Many thousands can be counted long before their list is there, or without it.
  type Found = number | Awaited<ReturnType<typeof findParticipants>>;
  const { data, error, isRunning, box, runAgain } = useTestRun<Found>(
    isCount ? countParticipants : findParticipants,
  );
  const follow = useStableCallback(() => {
    if (data !== undefined || error || isRunning) void runAgain();
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: the other view has another answer to the same query
  useEffect(follow, [isCount]);
  return (
    <TesterPage help={programQueryHelp}>
      <QueryBox
        {...box}
        view={view}
        switchView={setView}
        export={(format) => DataExporter.programExport(box.query, format)}
      />
      <div className="query-result is-wide">
        <RunState isRunning={isRunning} error={error} />
        {typeof data === "number" && <output className="query-count">{formatNumber(data, "0,0")}</output>}
        {typeof data === "object" && <ProgramQueryResultTable ls={data} />}
      </div>
    </TesterPage>
  );
}
