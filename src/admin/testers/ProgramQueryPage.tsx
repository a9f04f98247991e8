import { useState } from "react";
import { DataExporter } from "../../dispatch/export/DataExporter";
import { ProgramService } from "../../programs/services/ProgramService";
import ProgramQueryResultTable from "./ProgramQueryResultTable";
import QueryBox, { type QueryView } from "./QueryBox";
import QueryCountView from "./QueryCountView";
import { programQueryHelp } from "./queryHelp";
import RunState from "./RunState";
import TesterPage from "./TesterPage";
import { useTestRun } from "./useTestRun";

const findParticipants = (query: string) => ProgramService.Instance.programQuery(query);

/** Runs queries for those who take part in programs. */
export default function ProgramQueryPage() {
  const [view, setView] = useState<QueryView>("stream");
  const { data, error, isRunning, box } = useTestRun(findParticipants);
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
        {data &&
          (view === "count" ? (
            <QueryCountView query={box.query} entity="program" />
          ) : (
            <ProgramQueryResultTable ls={data.entries} />
          ))}
      </div>
    </TesterPage>
  );
}
