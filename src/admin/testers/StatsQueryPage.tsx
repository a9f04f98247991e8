import { DataExporter } from "../../dispatch/export/DataExporter";
import { QueryStatisticsModel } from "../../dispatch/statistics/QueryStatisticsModel";
import QueryBox from "./QueryBox";
import { statsQueryHelp } from "./queryHelp";
import RunState from "./RunState";
import StatsResultTable from "./StatsResultTable";
import TesterPage from "./TesterPage";
import { useTestRun } from "./useTestRun";

const count = async (query: string) =>
  (await QueryStatisticsModel.Instance.runQuery(query)).data.queryStatistics;

/** Runs queries that count who recorded how much. */
export default function StatsQueryPage() {
  const { data, error, isRunning, box } = useTestRun(count);
  return (
    <TesterPage help={statsQueryHelp}>
      <QueryBox {...box} export={(format) => DataExporter.statsExport(box.query, format)} />
      <div className="query-result is-wide">
        <RunState isRunning={isRunning} error={error} />
        {!isRunning && !error && <StatsResultTable result={data} />}
      </div>
    </TesterPage>
  );
}
