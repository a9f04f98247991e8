import { signedOut } from "../../core/server/sessionEvents";
import { Visit } from "../../core/server/Visit";
import { EntityStatus } from "../../core/support/records/EntityStatus";
import type { EarlierAnswer } from "../../core/support/state/useLatest";
import { listLag } from "../../core/support/timing/lateLists";
import type { InboxEntry } from "../../dispatch/inbox/InboxEntry";
import { InboxService } from "../../dispatch/inbox/InboxService";
import type { InboxFilter } from "./InboxOptions";

async function read(query: string, visit = Visit.now()): Promise<readonly InboxEntry[]> {
  const { data } = await visit.of(InboxService.Instance).listNoCache({ query });
  return data.readInbox ?? [];
}

const active = "* where status=active";

/** By entry, when something was done with it here: the server may list it for a while as it was before. */
const changedAt = new Map<string, number>();

export const expectChange = (id: string): unknown => changedAt.set(id, Date.now());

let last: { org: string; entries: InboxEntry[]; readAt: number } | undefined;
signedOut.listen(() => {
  last = undefined;
});

/** What stood in it last, for whoever comes back, without what was done with it since. */
export function earlierInbox({
  sourceId: source,
}: InboxFilter = {}): EarlierAnswer<InboxEntry[]> | undefined {
  if (last?.org !== Visit.now().org) return undefined;
  const { entries, readAt } = last;
  const data = entries.filter(({ id }) => (changedAt.get(id!) ?? 0) <= readAt);
  // That nothing stood there doesn't say that nothing does now.
  return data.some(({ sourceId }) => !source || sourceId === source)
    ? { data, isComplete: false }
    : undefined;
}

/** What the list has, and of entries that were just changed what they are by now. */
export async function readInbox(): Promise<InboxEntry[]> {
  const { org } = Visit.now();
  const readAt = Date.now();
  const changed = [...changedAt].filter(([, time]) => Date.now() - time < listLag);
  const [listed, ...found] = await Promise.all([
    read(active),
    ...changed.map(([id]) => read(`id:${id}`).catch(() => [])),
  ]);
  const known = found.flat();
  const entries = listed.map((entry) => known.find(({ id }) => id === entry.id) ?? entry);
  const open = newestFirst(entries.filter(({ status }) => status === EntityStatus.Active));
  last = { org, entries: open, readAt };
  return open;
}

export async function readInboxEntry(id: string, visit = Visit.now()): Promise<InboxEntry | undefined> {
  const find = async (query: string) => (await read(query, visit)).find((entry) => entry.id === id);
  // What isn't found by its id is gone only if the list doesn't have it either.
  return (await find(`id:${id}`)) ?? find(active);
}

/** Entries without a date come last. */
const newestFirst = (entries: readonly InboxEntry[]): InboxEntry[] =>
  [...entries].sort((one, other) => timeOf(other) - timeOf(one));

const timeOf = ({ createdAt }: InboxEntry): number => Date.parse(createdAt ?? "") || 0;
