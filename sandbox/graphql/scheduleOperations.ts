/** Plans of recurring entries: members keep their own, admins those of the whole organisation. And scripts. */
import { randomUUID } from "node:crypto";
import { checkJson } from "../checkJson";
import { plan } from "../plannedDispatches";
import { planWeeks } from "../planWeeks";
import { Refusal } from "../Refusal";
import type { Org } from "../records";
import { granted } from "../rights";
import type { Caller } from "./Caller";
import type { Operations } from "./endpoint";

type Entry = {
  id: string;
  dispatchClusterId: string;
  body?: string;
  /** Minutes after midnight. */
  startTime?: number;
  endTime?: number;
  /** A bit for each weekday, from Monday on. */
  dayMask?: number;
};
export type Schedule = {
  id: string;
  orgId: string;
  /** Whom the entries are made for: a "user" or a "swimlane". */
  entityKind?: string | null;
  entityId?: string | null;
  trackerId?: string | null;
  /** JSON text. */
  options?: string | null;
  createdAt: string;
  updatedAt: string;
  entries: Entry[];
  [field: string]: unknown;
};
type Changes = Partial<Schedule> & { org: string; id: string };

/** Names that the platform fills in. */
function withNames(schedule: Schedule, { members, records }: Org) {
  const { entityKind, entityId, trackerId } = schedule;
  const nameIn = (list: { id: string; name: string }[], id?: string | null) =>
    list.find((record) => record.id === id)?.name;
  return {
    ...schedule,
    userName: entityKind === "user" ? members.get(entityId ?? "")?.person.name : undefined,
    swimlaneName: entityKind === "swimlane" ? nameIn(records.swimlanes, entityId) : undefined,
    trackerName: nameIn(records.trackers, trackerId),
  };
}

/** The operations that both endpoints have, on the schedules that a caller may touch there. */
function operationsOn(mayTouch: (schedule: Schedule, caller: Caller) => boolean): Operations {
  const within = (caller: Caller) =>
    [...caller.platform.schedules.values()].filter(
      (schedule) => schedule.orgId === caller.org.id && mayTouch(schedule, caller),
    );

  /** Its dispatches follow each change of a schedule. */
  function change(caller: Caller, id: string, apply: (schedule: Schedule) => void): void {
    const schedule = within(caller).find((each) => each.id === id);
    if (!schedule) throw new Refusal("There is no such schedule");
    apply(schedule);
    schedule.updatedAt = new Date().toISOString();
    plan(caller.org, schedule, caller.person.id);
    caller.platform.touch(caller.org, "dispatch");
  }

  return {
    dispatchClusters({ query }: { query?: string }, caller) {
      const id = /^\s*id\s*:\s*(\S+)/.exec(query ?? "")?.[1];
      return within(caller)
        .filter((schedule) => !id || schedule.id === id)
        .map((schedule) => withNames(schedule, caller.org));
    },

    updateDispatchCluster({ org: _, id, ...changes }: Changes, caller) {
      checkJson(changes.options, "The options are not JSON");
      change(caller, id, (schedule) => Object.assign(schedule, changes));
      return { id, result: true };
    },

    deleteDispatchCluster({ id }: { id: string }, caller) {
      change(caller, id, (schedule) => Object.assign(schedule, { status: "deleted" }));
      return { result: caller.platform.schedules.delete(id), records: 1 };
    },

    addClusterEntryToCluster({ org: _, ...entry }: Entry & { org: string }, caller) {
      const id = randomUUID();
      change(caller, entry.dispatchClusterId, ({ entries }) => entries.push({ ...entry, id }));
      return { id, result: true };
    },

    updateClusterEntry({ org: _, ...entry }: Entry & { org: string }, caller) {
      change(caller, entry.dispatchClusterId, ({ entries }) => {
        const known = entries.find(({ id }) => id === entry.id);
        if (!known) throw new Refusal("There is no such entry");
        Object.assign(known, entry);
      });
      return { id: entry.id, result: true };
    },

    deleteClusterEntry({ id, dispatchClusterId }: Entry, caller) {
      change(caller, dispatchClusterId, (schedule) => {
        schedule.entries = schedule.entries.filter((entry) => entry.id !== id);
      });
      return { id, result: true };
    },
  };
}

function add({ platform, org }: Caller, values: Partial<Schedule>) {
  const id = randomUUID();
  const now = new Date().toISOString();
  platform.schedules.set(id, { ...values, id, orgId: org.id, entries: [], createdAt: now, updatedAt: now });
  return { id, result: true };
}

const own = operationsOn(
  ({ entityKind, entityId }, { person }) => entityKind === "user" && entityId === person.id,
);

export const scheduleOperations: Operations = {
  ...own,

  createDispatchCluster({ name, status }: { name?: string; status?: string }, caller) {
    return add(caller, { name, status, entityKind: "user", entityId: caller.person.id });
  },

  /** Scripts answer with what they got. */
  invokeScript({ id, jsonParams }: { id: string; jsonParams?: string }, caller) {
    const { org, member } = caller;
    const script = granted(org, member, "script", org.records.scripts).find((each) => each.id === id);
    if (!script) return { result: false, errorMsg: "Your groups may not run this" };
    const params = JSON.parse(jsonParams || "{}");
    if (params.weeks > 52) return { result: false, errorMsg: "That is more than a year" };
    if (script.handle === "plan-weeks") planWeeks(caller, params);
    return { result: true, finalValue: jsonParams, requestId: randomUUID() };
  },
};

const all = operationsOn(() => true);

export const adminScheduleOperations: Operations = {
  ...all,

  createDispatchCluster: ({ status }: { status?: string }, caller) => add(caller, { status }),

  updateDispatchCluster(changes: Changes, caller, info) {
    const { entityKind, entityId } = changes;
    if (entityKind === "user" && entityId) caller.memberOf(entityId);
    if (entityKind === "swimlane" && !caller.org.records.swimlanes.some(({ id }) => id === entityId)) {
      throw new Refusal("This organisation has no such swimlane");
    }
    return all.updateDispatchCluster!(changes as never, caller, info);
  },
};
