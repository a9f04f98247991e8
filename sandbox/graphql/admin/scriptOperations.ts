/** Runs of scripts, and what they said. */
import { catchUp } from "../../dueRuns";
import { runScript } from "../../scripts";
import type { Operations } from "../endpoint";
import { find, newestFirst } from "./recordOperations";

export const scriptOperations: Operations = {
  invokeScript({ id, mode, logLevel }: { id: string; mode?: string; logLevel?: string }, { org, person }) {
    // An empty log is not a failure: result stays true, and errorMsg carries the notice instead.
    const { log } = runScript(org, find(org, "scripts", id), { authorId: person.id, mode, logLevel });
    return { result: true, resultMsg: log, errorMsg: log ? "" : "Nothing to tell at this level" };
  },

  scriptResults({ scriptId, first }: { scriptId: string; first?: number }, { org }) {
    // This must come before the filter below, so that results it adds to the records are part of
    // the same answer.
    catchUp(org);
    return newestFirst(
      org.records.scriptResults.filter((result) => result.scriptId === scriptId),
      first,
    );
  },

  layoutHistory: ({ layoutId, first }: { layoutId: string; first?: number }, { org }) =>
    newestFirst(
      org.records.layoutHistory.filter((revision) => revision.layoutId === layoutId),
      first,
    ),
};
