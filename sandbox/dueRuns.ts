import { nextRun } from "./cron";
import type { Org, OrgRecord } from "./records";
import { runScript } from "./scripts";

/** Scheduled tasks and triggers tell of their runs in fields of their own. */
const timetables = {
  jobs: { next: "next", last: "lastRun", script: "triggerUid" },
  triggers: { next: "runNext", last: "runPrior", script: "behaviorId" },
} as const;
type TimedKind = keyof typeof timetables;

/** When a task or trigger runs next, by its schedule as it is now. */
export function schedule(kind: TimedKind, record: OrgRecord): void {
  const { cron, timezone, status } = record;
  record[timetables[kind].next] =
    status === "active" && cron ? nextRun(String(cron), String(timezone || "UTC"), new Date()) : null;
}

function runNow(org: Org, script: OrgRecord | undefined): string | undefined {
  const author = [...org.members.values()].find(({ role }) => role === "admin");
  if (script?.status !== "active" || !author) return undefined;
  return runScript(org, script, { authorId: author.person.id, mode: "live" }).status;
}

function run(org: Org, kind: TimedKind, record: OrgRecord): void {
  const { last, script } = timetables[kind];
  record[last] = new Date().toISOString();
  record.lastStatus = runNow(
    org,
    org.records.scripts.find(({ id }) => id === record[script]),
  );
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

/** How scripts themselves say what they wait for. */
const waitsFor = {
  tracker: ({ trigger, expression }: OrgRecord, { id, handle }: Partial<OrgRecord>) =>
    (trigger === "trackerId" && expression === id) || (trigger === "trackerHandle" && expression === handle),
  user: ({ trigger }: OrgRecord) => trigger === "userCreate",
  /** Only triggers wait for rules. */
  workflow: () => false,
};

/** Runs what waits for an entry of this tracker, for this workflow rule, or for somebody new. */
export function fire(org: Org, kind: keyof typeof waitsFor, record: Partial<OrgRecord> = {}): void {
  for (const trigger of org.records.triggers) {
    const isMeant = trigger.triggerKind === kind && (kind === "user" || trigger.triggerId === record.id);
    if (isMeant && trigger.status === "active") run(org, "triggers", trigger);
  }
  for (const script of org.records.scripts) if (waitsFor[kind](script, record)) runNow(org, script);
}
