/** What scripts do here: each line of a script may be one call of these, with texts in double quotes. */
import { randomUUID } from "node:crypto";
import { blankDispatch } from "./blankDispatch";
import { dayIn } from "./queries/days";
import { newRecordOf } from "./recordKinds";
import type { Org, OrgRecord } from "./records";

/**
 * From least to most severe: the position of a level decides whether a line reaches the log.
 */
const levels = ["debug", "info", "error"] as const;
type Level = (typeof levels)[number];
type Line = [level: Level, text: string];

type ScriptRun = { authorId: string; mode?: string; logLevel?: string };

type Call = (org: Org, texts: string[], run: ScriptRun) => Line;

const calls: Record<string, Call> = {
  log: (_, [text = ""]) => ["info", text],
  debug: (_, [text = ""]) => ["debug", text],
  error: (_, [text = ""]) => ["error", text],

  /** Writes into a swimlane, which a safe run only announces. */
  post(org, [handle, text = ""], { authorId, mode }) {
    const lane = org.records.swimlanes.find((record) => record.handle === handle);
    if (!lane) return ["error", `There is no swimlane "${handle}"`];
    // Any mode but "live", also none at all, ends here, before anything is stored.
    if (mode !== "live") return ["info", `Would post into ${lane.name}: ${text}`];
    const now = new Date();
    const at = {
      createdAt: now.toISOString(),
      updatedAt: now.toISOString(),
      when: dayIn("Europe/Berlin", now),
    };
    // The blank dispatch comes first so that the fields after it replace its own.
    org.dispatches.add({
      ...blankDispatch(),
      ...at,
      id: randomUUID(),
      authorId,
      swimlaneId: lane.id,
      body: text,
    });
    org.revisions.set("dispatch", (org.revisions.get("dispatch") ?? 0) + 1);
    return ["info", `Posted into ${lane.name}: ${text}`];
  },
};

function runLine(org: Org, source: string, run: ScriptRun): Line {
  const [, name = "", given = ""] = /^(\w+)\((.*)\);?$/.exec(source) ?? [];
  // Only quoted texts count as arguments, and JSON.parse undoes their escapes: post("news", "a
  // \"b\"") gives news and a "b". Anything unquoted is dropped, so log(5) writes an empty text.
  const texts = [...given.matchAll(/"((?:[^"\\]|\\.)*)"/g)].map(([text]) => JSON.parse(text) as string);
  // Plain objects inherit names such as "toString", so only own keys count as calls. Other lines
  // are passed over with a debug line.
  const call = Object.hasOwn(calls, name) ? calls[name] : undefined;
  return call ? call(org, texts, run) : ["debug", `Passed over: ${source}`];
}

/** Runs a script and keeps what it said. */
export function runScript(org: Org, script: OrgRecord, run: ScriptRun): OrgRecord {
  const sources = String(script.body ?? "")
    .split(/\r?\n/)
    .map((line) => line.trim())
    .filter((line) => line && !line.startsWith("--"));
  // An error line does not stop the script: the later lines still run, and the whole result then
  // has the status "error".
  const lines: Line[] = [
    ["info", `${script.name}, ${run.mode === "live" ? "live" : "safe"} run`],
    ...sources.map((source) => runLine(org, source, run)),
  ];
  // With "error" the position is 2, so debug and info lines drop out. An unknown level gives -1,
  // which keeps all lines.
  const least = levels.indexOf((run.logLevel ?? "info") as Level);
  const result = newRecordOf("scriptResults", {
    scriptId: script.id,
    status: lines.some(([level]) => level === "error") ? "error" : "success",
    log: lines
      .filter(([level]) => levels.indexOf(level) >= least)
      .map(([level, text]) => `${level}: ${text}`)
      .join("\r\n"),
  });
  org.records.scriptResults.push(result);
  return result;
}
