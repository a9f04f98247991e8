import { nextRun } from "./cron";
import type { Org, OrgRecord } from "./records";
import { runScript } from "./scripts";

/** Scheduled tasks and triggers tell of their runs in fields of their own. */
const timetables = {
  jobs: { next: "next", last: "lastRun", script: "triggerUid" },
  triggers: { next: "runNext", last: "runPrior", script: "behaviorId" },
} as const;
export type TimedKind = keyof typeof timetables;

/** When a task or trigger runs next, by its schedule as it is now. */
export function schedule(kind: TimedKind, record: OrgRecord): void {
  const { cron, timezone, status } = record;
  record[timetables[kind].next] =
    status === "active" && cron ? nextRun(String(cron), String(timezone || "UTC"), new Date()) : null;
}

function run(org: Org, kind: TimedKind, record: OrgRecord): void {
  const { last, script: field } = timetables[kind];
  record[last] = new Date().toISOString();
  const script = org.records.scripts.find(({ id }) => id === record[field]);
  const author = [...org.members.values()].find(({ role }) => role === "admin");
  if (!script || !author) return;
  record.lastStatus = runScript(org, script, { authorId: author.person.id, mode: "live" }).status;
}

/** Makes up for the runs that have come due since somebody looked last; nobody can tell the difference. */
export function catchUp(org: Org): void {
  for (const kind of ["jobs", "triggers"] as const) {
    for (const record of org.records[kind]) {
      const next = record[timetables[kind].next];
      if (!next || Date.parse(String(next)) > Date.now()) continue;
      run(org, kind, record);
      schedule(kind, record);
    }
  }
}

/** Runs the scripts that wait for something to happen to this entity, such as an entry of a tracker. */
export function fire(org: Org, triggerKind: string, triggerId: string): void {
  for (const trigger of org.records.triggers) {
    const isMeant = trigger.triggerKind === triggerKind && trigger.triggerId === triggerId;
    if (isMeant && trigger.status === "active") run(org, "triggers", trigger);
  }
}
