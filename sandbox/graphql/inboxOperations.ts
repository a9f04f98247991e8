import { selectInbox } from "../queries/recordQueries";
import { Refusal } from "../Refusal";
import type { InboxEntry } from "../records";
import { moveEntry, offeredStep } from "../workflow";
import type { Caller } from "./Caller";
import type { Operations } from "./endpoint";

function ownEntries({ org, person }: Caller): InboxEntry[] {
  return org.inbox.filter(({ userId }) => userId === person.id);
}

function change(caller: Caller, id: string, apply: (entry: InboxEntry) => void) {
  const entry = ownEntries(caller).find((own) => own.id === id);
  if (!entry) throw new Refusal("This entry is not in your inbox");
  apply(entry);
  caller.platform.touch(caller.org, `inbox ${caller.person.id}`);
  return { id, result: true };
}

export const inboxOperations: Operations = {
  readInbox: ({ query }: { query?: string }, caller) =>
    selectInbox(query, ownEntries(caller)).map((entry) => ({
      ...entry,
      stepBody: JSON.stringify(offeredStep(caller.org, entry)),
    })),

  readInboxCount({ query }: { query: string }, caller) {
    const scope = query.trim();
    if (scope !== "start" && scope !== "active") throw new Refusal(`Cannot read "${scope}" in the query`);
    const active = ownEntries(caller).filter(({ status }) => status === "active");
    const count = scope === "start" ? active.filter(({ state }) => state === "new").length : active.length;
    return { entity: "inbox", count };
  },

  advanceInboxStep({ id, from, to }: { id: string; from: string; to: string }, caller) {
    const entry = ownEntries(caller).find((own) => own.id === id);
    if (!entry) throw new Refusal("This entry is not in your inbox");
    const isThere = entry.ruleStep === from && entry.status === "active";
    if (!isThere) return { id, result: false, error: "Somebody was faster" };
    for (const { userId } of moveEntry(caller.org, entry, to)) {
      caller.platform.touch(caller.org, `inbox ${userId}`);
    }
    return { id, result: true };
  },

  updateInboxStatus: ({ id, status }: { id: string; status: string }, caller) =>
    change(caller, id, (entry) => Object.assign(entry, { status, updatedAt: new Date().toISOString() })),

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
