import { PendingValues } from "../../core/saving/PendingValues";
import { EntityStatus } from "../../core/support/records/EntityStatus";
import { InboxService } from "../../dispatch/inbox/InboxService";
import { notices } from "../../ui/notices/notices";
import { notSaved } from "./InboxActions";
import { readInboxEntry } from "./readInbox";

/** Which entries stand in the inbox, until the person removes them. */
export const openEntries = new PendingValues<boolean, readonly [entryId: string]>({
  name: "inbox",
  read: async ([id], visit) => (await readInboxEntry(id, visit))?.status === EntityStatus.Active,
  write: ([id], _value, _now, visit) =>
    visit.of(InboxService.Instance).updateInboxStatus(id, EntityStatus.Deleted),
  tell: (failure) => notices.fail(failure, notSaved),
});
