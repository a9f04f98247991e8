import { Visit } from "../../core/server/Visit";
import type { InboxEntry } from "../../dispatch/inbox/InboxEntry";
import { InboxService } from "../../dispatch/inbox/InboxService";

async function read(query: string, visit = Visit.now()): Promise<readonly InboxEntry[]> {
  const { data } = await visit.of(InboxService.Instance).listNoCache({ query });
  return data.readInbox ?? [];
}

export const readInbox = async (): Promise<InboxEntry[]> => newestFirst(await read("* where status=active"));

export const readInboxEntry = async (id: string, visit?: Visit): Promise<InboxEntry | undefined> =>
  (await read(`id:${id}`, visit)).find((entry) => entry.id === id);

/** Entries without a date come last. */
const newestFirst = (entries: readonly InboxEntry[]): InboxEntry[] =>
  [...entries].sort((one, other) => timeOf(other) - timeOf(one));

const timeOf = ({ createdAt }: InboxEntry): number => Date.parse(createdAt ?? "") || 0;
