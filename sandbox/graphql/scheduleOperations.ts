/** The plans of recurring entries that members keep for themselves, and the scripts that they may run. */
import { randomUUID } from "node:crypto";
import { Refusal } from "../Refusal";
import type { Caller } from "./Caller";
import type { Operations } from "./endpoint";

type Entry = { id: string; dispatchClusterId: string; body?: string };
export type Schedule = {
  id: string;
  orgId: string;
  userId: string;
  createdAt: string;
  updatedAt: string;
  entries: Entry[];
  [field: string]: unknown;
};

const own = ({ platform, org, person }: Caller) =>
  [...platform.schedules.values()].filter(({ orgId, userId }) => orgId === org.id && userId === person.id);

function ownById(caller: Caller, id: string): Schedule {
  const schedule = own(caller).find((each) => each.id === id);
  if (!schedule) throw new Refusal("There is no such schedule");
  schedule.updatedAt = new Date().toISOString();
  return schedule;
}

export const scheduleOperations: Operations = {
  dispatchClusters({ query }: { query?: string }, caller) {
    const id = /^\s*id\s*:\s*(\S+)/.exec(query ?? "")?.[1];
    return own(caller).filter((schedule) => !id || schedule.id === id);
  },

  createDispatchCluster({ name, status }: { name?: string; status?: string }, { platform, org, person }) {
    const id = randomUUID();
    const now = new Date().toISOString();
    const times = { createdAt: now, updatedAt: now };
    platform.schedules.set(id, { id, orgId: org.id, userId: person.id, name, status, entries: [], ...times });
    return { id, result: true };
  },

  updateDispatchCluster({ org: _, id, ...changes }: { org: string; id: string }, caller) {
    Object.assign(ownById(caller, id), changes);
    return { id, result: true };
  },

  deleteDispatchCluster({ id }: { id: string }, caller) {
    ownById(caller, id);
    return { result: caller.platform.schedules.delete(id) };
  },

  addClusterEntryToCluster({ org: _, ...entry }: Entry & { org: string }, caller) {
    const id = randomUUID();
    ownById(caller, entry.dispatchClusterId).entries.push({ ...entry, id });
    return { id, result: true };
  },

  updateClusterEntry({ org: _, ...entry }: Entry & { org: string }, caller) {
    const known = ownById(caller, entry.dispatchClusterId).entries.find(({ id }) => id === entry.id);
    if (!known) throw new Refusal("There is no such entry");
    Object.assign(known, entry);
    return { id: entry.id, result: true };
  },

  deleteClusterEntry({ id, dispatchClusterId }: Entry, caller) {
    const schedule = ownById(caller, dispatchClusterId);
    schedule.entries = schedule.entries.filter((entry) => entry.id !== id);
    return { id, result: true };
  },

  /** Scripts answer with what they got. */
  invokeScript({ jsonParams }: { jsonParams?: string }) {
    const params = JSON.parse(jsonParams || "{}");
    if (params.weeks > 52) return { result: false, errorMsg: "That is more than a year" };
    return { result: true, finalValue: jsonParams, requestId: randomUUID() };
  },
};
