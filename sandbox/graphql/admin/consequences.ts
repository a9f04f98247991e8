import { schedule } from "../../dueRuns";
import { newRecordOf, type RecordKind } from "../../recordKinds";
import type { Org, OrgRecord } from "../../records";
import type { Caller } from "../Caller";

function handleIn(org: Org, kind: RecordKind, wanted: unknown): string | null {
  return org.records[kind].find(({ id }) => id === wanted)?.handle ?? null;
}

/** What follows from a record's values whenever an admin has created or changed it. */
export const consequences: Partial<Record<RecordKind, (record: OrgRecord, caller: Caller) => void>> = {
  jobs: (job) => schedule("jobs", job),

  /** Each document that was saved stays readable. */
  layouts({ id: layoutId, document: markup = "" }, { org, person }) {
    const latest = org.records.layoutHistory.findLast((revision) => revision.layoutId === layoutId);
    if (!markup || latest?.markup === markup) return;
    org.records.layoutHistory.push(newRecordOf("layoutHistory", { layoutId, markup, userId: person.id }));
  },

  exports(feed, { origin }) {
    feed.url = `${origin}/api/v1/calendar/${feed.id}.ics`;
  },

  programs(run, { org }) {
    const kind = org.records.programKinds.find(({ id }) => id === run.programKind);
    run.duration = kind?.duration ?? run.duration;
  },

  schema(schema) {
    schema.revision = Number(schema.revision ?? 0) + 1;
  },

  triggers(trigger, { org }) {
    const { behaviorId, triggerId, triggerKind } = trigger;
    trigger.behaviorHandle = handleIn(org, "scripts", behaviorId);
    trigger.triggerHandle = handleIn(org, triggerKind === "tracker" ? "trackers" : "rules", triggerId);
    schedule("triggers", trigger);
  },
};
