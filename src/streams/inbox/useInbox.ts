import { EventBus } from "../../core/support/events/EventBus";
import { useBusEvent } from "../../core/support/events/useBusEvent";
import { EntityStatus } from "../../core/support/records/EntityStatus";
import { type Latest, useLatest } from "../../core/support/state/useLatest";
import type { InboxEntry } from "../../dispatch/inbox/InboxEntry";
import { InboxActions } from "./InboxActions";
import type { InboxFilter } from "./InboxOptions";
import { earlierInbox, readInbox, readInboxEntry } from "./readInbox";

/** The person's open entries, the newest first, and again whenever something in the inbox changed. */
export function useInbox(hash?: unknown, filter?: InboxFilter): Latest<InboxEntry[]> {
  const latest = useLatest(readInbox, [hash], { keep: true, earlier: () => earlierInbox(filter) });
  useBusEvent(EventBus.InboxLatestChange, latest.retry);
  // What a step asked for can reach the server long after its editor has closed.
  useBusEvent(EventBus.DispatchLocalCreate, () => InboxActions.inboxAdvanced());
  return latest;
}

/** One entry as the server has it now; while it can't be read, as the list had it. */
export function useInboxEntry(listed: InboxEntry) {
  const read = useLatest(async () => ({ entry: await readInboxEntry(listed.id!) }), [listed.id], {
    keep: true,
  });
  useBusEvent(EventBus.InboxLatestChange, read.retry);
  const entry = read.data?.entry ?? listed;
  const isGone = Boolean(read.data && read.data.entry?.status !== EntityStatus.Active);
  return { entry, isGone, isReading: read.loading };
}
