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
  const [query, setQuery] = useState("");
  const [view, setView] = useState<QueryView>("stream");
  const { data, error, isRunning, run, clear } = useTestRun(findParticipants);
  return (
    <TesterPage id="admin.menu.program-query" text="Program query" help={programQueryHelp}>
      <QueryBox
        query={query}
        change={(text) => {
          setQuery(text);
          clear();
        }}
        run={() => run(query)}
        view={view}
        switchView={setView}
        export={(format) => DataExporter.programExport(query, format)}
      />
      <div className="query-result is-wide">
        <RunState isRunning={isRunning} error={error} />
        {data &&
          (view === "count" ? (
            <QueryCountView query={query} entity="program" />
          ) : (
            <ProgramQueryResultTable ls={data.entries} />
          ))}
      </div>
    </TesterPage>
  );
}
