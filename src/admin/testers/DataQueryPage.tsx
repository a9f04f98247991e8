import { useState } from "react";
import { DataExporter } from "../../dispatch/export/DataExporter";
import DispatchFeed from "../../streams/feed/DispatchFeed";
import { classNames } from "../../ui/layout/classNames";
import DispatchTableView from "./DispatchTableView";
import QueryBox, { type QueryView } from "./QueryBox";
import QueryCountView from "./QueryCountView";
import { dispatchQueryHelp } from "./queryHelp";
import TesterPage from "./TesterPage";

/** Runs queries for dispatches. */
export default function DataQueryPage() {
  const [query, setQuery] = useState("");
  const [asked, setAsked] = useState("");
  /** The same query can be asked again. */
  const [run, setRun] = useState(0);
  const [view, setView] = useState<QueryView>("stream");
  return (
    <TesterPage help={dispatchQueryHelp}>
      <QueryBox
        query={query}
        change={(text) => {
          setQuery(text);
          setAsked("");
        }}
        run={() => {
          setAsked(query);
          setRun(run + 1);
        }}
        view={view}
        switchView={setView}
        export={(format) => DataExporter.dispatchExport(query, format)}
      />
      <div key={run} className={classNames("query-result", view === "table" && "is-wide")}>
        {asked && view === "stream" && <DispatchFeed query={asked} margin={300} system />}
        {asked && view === "count" && <QueryCountView query={asked} />}
        {asked && view === "table" && <DispatchTableView query={asked} />}
      </div>
    </TesterPage>
  );
}
