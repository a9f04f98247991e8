import { useEffect } from "react";
import { EventBus } from "../../core/support/EventBus";
import { type Latest, useLatest } from "../../core/support/useLatest";
import type { InboxEntry } from "../../dispatch/inbox/InboxEntry";
import { InboxService } from "../../dispatch/inbox/InboxService";

/** The person's open entries, the newest first, and again whenever something in the inbox changed. */
export function useInbox(hash?: unknown): Latest<InboxEntry[]> {
  const latest = useLatest(() => readInbox("* where status=active"), [hash], { keep: true });
  useInboxChanges(latest.retry);
  return latest;
}

/** One entry as the server has it now; while it can't be read, as the list had it. */
export function useInboxEntry(listed: InboxEntry): InboxEntry {
  const { data, retry } = useLatest(() => readInbox(`id:${listed.id}`), [listed.id], { keep: true });
  useInboxChanges(retry);
  return data?.find(({ id }) => id === listed.id) ?? listed;
}

function useInboxChanges(reload: () => void): void {
  useEffect(() => {
    const listener = EventBus.subscribe(() => reload(), EventBus.InboxLatestChange);
    return () => EventBus.unsubscribe(listener);
  }, [reload]);
}

async function readInbox(query: string): Promise<InboxEntry[]> {
  const { data } = await InboxService.Instance.listNoCache({ query });
  return newestFirst(data.readInbox ?? []);
}

/** Entries without a date come last. */
export const newestFirst = (entries: readonly InboxEntry[]): InboxEntry[] =>
  [...entries].sort((a, b) => (b.createdAt ?? "").localeCompare(a.createdAt ?? ""));
