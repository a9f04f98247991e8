import { EventBus } from "../../core/support/events/EventBus";
import { useBusEvent } from "../../core/support/events/useBusEvent";
import { EntityStatus } from "../../core/support/records/EntityStatus";
import { type Latest, useLatest } from "../../core/support/state/useLatest";
import type { InboxEntry } from "../../dispatch/inbox/InboxEntry";
import { InboxActions } from "./InboxActions";
import { readInbox, readInboxEntry } from "./readInbox";

/** The person's open entries, the newest first, and again whenever something in the inbox changed. */
export function useInbox(hash?: unknown): Latest<InboxEntry[]> {
  const latest = useLatest(readInbox, [hash], { keep: true });
  useBusEvent(EventBus.InboxLatestChange, latest.retry);
  // What a step asked for can reach the server long after its editor has closed.
  useBusEvent(EventBus.DispatchLocalCreate, () => InboxActions.inboxAdvanced());
  return latest;
}

/**
 * One entry as the server has it now; where that says nothing of it, as the list had it. What the list still has
 * (`isListed`) is not gone then.
 */
export function useInboxEntry(listed: InboxEntry, isListed: boolean): { entry: InboxEntry; isGone: boolean } {
  const read = useLatest(async () => ({ entry: await readInboxEntry(listed.id!) }), [listed.id], {
    keep: true,
  });
  useBusEvent(EventBus.InboxLatestChange, read.retry);
  const known = read.data?.entry;
  const isGone = known ? known.status !== EntityStatus.Active : Boolean(read.data) && !isListed;
  return { entry: known ?? listed, isGone };
}
