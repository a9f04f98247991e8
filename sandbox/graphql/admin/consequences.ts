/** What the server itself adds to the records that admins keep. */
import { schedule } from "../../dueRuns";
import { newRecordOf, type RecordKind } from "../../recordKinds";
import type { OrgRecord } from "../../records";
import type { Caller } from "../Caller";

type ByKind<Answer> = Partial<Record<RecordKind, (record: OrgRecord, caller: Caller) => Answer>>;

/** What follows whenever an admin has created or changed a record. */
export const consequences: ByKind<void> = {
  /** A feed holds what its maker may see. */
  exports(feed, { person }) {
    feed.userId ??= person.id;
  },

  jobs: (job) => schedule("jobs", job),
  triggers: (trigger) => schedule("triggers", trigger),

  /** Each document that was saved stays readable. */
  layouts({ id: layoutId, document: markup = "" }, { org, person }) {
    const latest = org.records.layoutHistory.findLast((revision) => revision.layoutId === layoutId);
    if (!markup || latest?.markup === markup) return;
    org.records.layoutHistory.push(newRecordOf("layoutHistory", { layoutId, markup, userId: person.id }));
  },

  programs(run, { org }) {
    const kind = org.records.programKinds.find(({ id }) => id === run.programKind);
    run.duration = kind?.duration ?? run.duration;
  },

  schema(schema) {
    schema.revision = Number(schema.revision ?? 0) + 1;
  },
};

/** What is worked out whenever a record is read. */
export const additions: ByKind<object> = {
  exports: ({ id }, { origin }) => ({ url: `${origin}/api/v1/calendar/${id}.ics` }),

  triggers({ behaviorId, triggerId }, { org }) {
    const { rules, scripts, trackers } = org.records;
    const handleOf = (wanted: unknown) =>
      [...scripts, ...trackers, ...rules].find(({ id }) => id === wanted)?.handle;
    return { behaviorHandle: handleOf(behaviorId), triggerHandle: handleOf(triggerId) };
  },
};
