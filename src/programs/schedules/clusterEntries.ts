import { addOnce } from "../../core/saving/addOnce";
import { ensureGone } from "../../core/saving/ensure";
import { RecordGone, saveChanges } from "../../core/saving/saveChanges";
import { AppContext } from "../../core/server/AppContext";
import { realChanges } from "../../core/support/documents/recordChanges";
import { ClusterEntryUserService } from "./ClusterEntryUserService";
import type { ClusterEntry } from "./clusterEntryMutations";
import { DispatchClusterUserModel } from "./DispatchClusterUserModel";
import { entryFields, entryWholes } from "./shownFields";

/** Admins save entries as admins, also those of their own schedules. */
async function service() {
  if (!AppContext.isAdmin) return ClusterEntryUserService.Instance;
  const { ClusterEntryAdminService } = await import("./ClusterEntryAdminService");
  return ClusterEntryAdminService.Instance;
}

/** The stored entries that say the same. */
async function findAlike({ dispatchClusterId, id: _id, ...sent }: ClusterEntry) {
  const fields = Object.keys(sent) as (keyof typeof sent)[];
  const entries = await readEntries(dispatchClusterId);
  return entries.filter((entry) => fields.every((field) => entry[field] === sent[field]));
}

async function readEntries(scheduleId = "") {
  const { Instance } = AppContext.isAdmin
    ? (await import("./DispatchClusterAdminModel")).DispatchClusterAdminModel
    : DispatchClusterUserModel;
  return ((await Instance.read(scheduleId))?.entries ?? []) as readonly ClusterEntry[];
}

/**
 * Lays what was changed over the entry as it is by now; one that somebody else has deleted comes back. Answers nothing
 * when the person goes back to editing.
 */
export async function changeEntry(before: ClusterEntry, changed: ClusterEntry) {
  const { dispatchClusterId } = changed;
  const entries = await service();
  return saveChanges<ClusterEntry>(
    { changes: realChanges(before, changed), from: before },
    {
      read: async () => (await readEntries(dispatchClusterId)).find(({ id }) => id === before.id),
      write: (_changes, entry) => entries.updateEntry({ ...entry, dispatchClusterId }),
      fields: entryFields,
      wholes: entryWholes,
    },
  ).catch(async (failure) => {
    if (!(failure instanceof RecordGone)) throw failure;
    return { ...changed, id: await createEntry(changed) };
  });
}

/** Answers with the id of the new entry. */
export async function createEntry(entry: ClusterEntry): Promise<string | undefined> {
  const entries = await service();
  return addOnce({
    what: entry,
    alike: async () => (await findAlike(entry)).map(({ id }) => id),
    send: () => entries.createEntry(entry),
  });
}

export async function deleteEntry(entry: ClusterEntry): Promise<void> {
  const entries = await service();
  await ensureGone(
    () => entries.deleteEntry(entry),
    async () => (await readEntries(entry.dispatchClusterId ?? undefined)).some(({ id }) => id === entry.id),
  );
}
