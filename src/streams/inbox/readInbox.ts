import { Visit } from "../../core/server/Visit";
import type { InboxEntry } from "../../dispatch/inbox/InboxEntry";
import { InboxService } from "../../dispatch/inbox/InboxService";

async function read(query: string, visit = Visit.now()): Promise<readonly InboxEntry[]> {
  const { data } = await visit.of(InboxService.Instance).listNoCache({ query });
  return data.readInbox ?? [];
}

const active = "* where status=active";

export const readInbox = async (): Promise<InboxEntry[]> => newestFirst(await read(active));

export async function readInboxEntry(id: string, visit = Visit.now()): Promise<InboxEntry | undefined> {
  const find = async (query: string) => (await read(query, visit)).find((entry) => entry.id === id);
  // What isn't found by its id is gone only if the list doesn't have it either.
  return (await find(`id:${id}`)) ?? find(active);
}

/** Entries without a date come last. */
const newestFirst = (entries: readonly InboxEntry[]): InboxEntry[] =>
  [...entries].sort((one, other) => timeOf(other) - timeOf(one));

const timeOf = ({ createdAt }: InboxEntry): number => Date.parse(createdAt ?? "") || 0;
