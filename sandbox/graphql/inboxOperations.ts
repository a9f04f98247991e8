import { selectInbox } from "../queries/recordQueries";
import { Refusal } from "../Refusal";
import type { InboxEntry } from "../records";
import type { Caller } from "./Caller";
import type { Operations } from "./endpoint";

function ownEntries({ org, person }: Caller): InboxEntry[] {
  return org.inbox.filter(({ userId }) => userId === person.id);
}

/** The definition of the step at which an entry stands, from its rule's document. */
function stepBody({ org }: Caller, { ruleId, ruleStep }: InboxEntry): string {
  const rule = org.records.rules.find(({ id }) => id === ruleId);
  const steps = JSON.parse(String(rule?.body ?? "{}")).steps ?? {};
  return JSON.stringify(steps[ruleStep] ?? {});
}

function change(caller: Caller, id: string, changes: Partial<InboxEntry>) {
  const entry = ownEntries(caller).find((own) => own.id === id);
  if (!entry) throw new Refusal("This entry is not in your inbox");
  Object.assign(entry, changes, { updatedAt: new Date().toISOString() });
  caller.platform.touch(caller.org, `inbox ${caller.person.id}`);
  return { id, result: true };
}

export const inboxOperations: Operations = {
  readInbox: ({ query }: { query?: string }, caller) =>
    selectInbox(query, ownEntries(caller)).map((entry) => ({ ...entry, stepBody: stepBody(caller, entry) })),

  readInboxCount({ query }: { query: string }, caller) {
    const scope = query.trim();
    if (scope !== "start" && scope !== "active") throw new Refusal(`Cannot read "${scope}" in the query`);
    const active = ownEntries(caller).filter(({ status }) => status === "active");
    const count = scope === "start" ? active.filter(({ state }) => state === "new").length : active.length;
    return { entity: "inbox", count };
  },

  advanceInboxStep({ id, from, to }: { id: string; from: string; to: string }, caller) {
    const entry = ownEntries(caller).find((own) => own.id === id);
    if (entry && entry.ruleStep !== from) return { id, result: false, error: "Somebody was faster" };
    return change(caller, id, { ruleStep: to, state: "open" });
  },

  updateInboxStatus: ({ id, status }: { id: string; status: string }, caller) =>
    change(caller, id, { status }),

  /** Everybody's entry of the same run of the rule. */
  updateAllInboxStatus({ id, status }: { id: string; status: string }, caller) {
    const entry = ownEntries(caller).find((own) => own.id === id);
    if (!entry) throw new Refusal("This entry is not in your inbox");
    for (const other of caller.org.inbox) {
      if (other.ruleInstanceId !== entry.ruleInstanceId) continue;
      Object.assign(other, { status, updatedAt: new Date().toISOString() });
      caller.platform.touch(caller.org, `inbox ${other.userId}`);
    }
    return { id, result: true };
  },
};
