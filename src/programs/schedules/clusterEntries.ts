import { addOnce } from "../../core/saving/addOnce";
import { ensureGone } from "../../core/saving/ensure";
import { RecordGone, saveChanges } from "../../core/saving/saveChanges";
import { AppContext } from "../../core/server/AppContext";
import { Visit } from "../../core/server/Visit";
import { realChanges } from "../../core/support/documents/recordChanges";
import { ClusterEntryUserService } from "./ClusterEntryUserService";
import type { ClusterEntry } from "./clusterEntryMutations";
import { DispatchClusterUserModel } from "./DispatchClusterUserModel";
import { entryFields, entryWholes } from "./shownFields";

/** Admins save entries as admins, also those of their own schedules. */
async function service(visit: Visit) {
  if (!AppContext.isAdmin) return visit.of(ClusterEntryUserService.Instance);
  const { ClusterEntryAdminService } = await import("./ClusterEntryAdminService");
  return visit.of(ClusterEntryAdminService.Instance);
}

/** The stored entries that say the same. */
async function findAlike({ dispatchClusterId, id: _id, ...sent }: ClusterEntry, visit: Visit) {
  const fields = Object.keys(sent) as (keyof typeof sent)[];
  const entries = await readEntries(dispatchClusterId, visit);
  return entries.filter((entry) => fields.every((field) => entry[field] === sent[field]));
}

async function readEntries(scheduleId = "", visit = Visit.now()) {
  const { Instance } = AppContext.isAdmin
    ? (await import("./DispatchClusterAdminModel")).DispatchClusterAdminModel
    : DispatchClusterUserModel;
  return ((
    await visit.of<{ read: typeof Instance.read; during: typeof Instance.during }>(Instance).read(scheduleId)
  )?.entries ?? []) as readonly ClusterEntry[];
}

/**
 * Lays what was changed over the entry as it is by now; one that somebody else has deleted comes back. Answers nothing
 * when the person goes back to editing.
 */
export async function changeEntry(before: ClusterEntry, changed: ClusterEntry) {
  const { dispatchClusterId } = changed;
  const visit = Visit.now();
  const entries = await service(visit);
  return saveChanges<ClusterEntry>(
    { changes: realChanges(before, changed), from: before },
    {
      visit,
      read: async () => (await readEntries(dispatchClusterId, visit)).find(({ id }) => id === before.id),
      write: (_changes, entry) => entries.updateEntry({ ...entry, dispatchClusterId }),
      fields: entryFields,
      wholes: entryWholes,
    },
  ).catch(async (failure) => {
    if (!(failure instanceof RecordGone)) throw failure;
    return { ...changed, id: await createEntry(changed, visit) };
  });
}

/** Answers with the id of the new entry. */
export async function createEntry(entry: ClusterEntry, visit = Visit.now()): Promise<string | undefined> {
  const entries = await service(visit);
  return addOnce({
    what: entry,
    alike: async () => (await findAlike(entry, visit)).map(({ id }) => id),
    send: () => entries.createEntry(entry),
  });
}

export async function deleteEntry(entry: ClusterEntry): Promise<void> {
  const visit = Visit.now();
  const entries = await service(visit);
  await ensureGone(
    () => entries.deleteEntry(entry),
    async () =>
      (await readEntries(entry.dispatchClusterId ?? undefined, visit)).some(({ id }) => id === entry.id),
  );
}
