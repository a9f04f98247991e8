import { addOnce, findAdded, isAsSent } from "../../core/saving/addOnce";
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
async function servicesOf(visit: Visit) {
  if (!AppContext.isAdmin) {
    return {
      entries: visit.of(ClusterEntryUserService.Instance),
      schedules: visit.of(DispatchClusterUserModel.Instance),
    };
  }
  const [{ ClusterEntryAdminService }, { DispatchClusterAdminModel }] = await Promise.all([
    import("./ClusterEntryAdminService"),
    import("./DispatchClusterAdminModel"),
  ]);
  return {
    entries: visit.of(ClusterEntryAdminService.Instance),
    schedules: visit.of(DispatchClusterAdminModel.Instance),
  };
}

type Schedules = Awaited<ReturnType<typeof servicesOf>>["schedules"];

async function readEntries(schedules: Schedules, { dispatchClusterId }: ClusterEntry) {
  return ((await schedules.read(dispatchClusterId ?? ""))?.entries ?? []) as readonly ClusterEntry[];
}

/** The stored entries that say the same. */
async function findAlike(schedules: Schedules, entry: ClusterEntry) {
  const { dispatchClusterId: _schedule, id: _id, ...sent } = entry;
  const entries = await readEntries(schedules, entry);
  return entries.filter((stored) => isAsSent(stored, sent));
}

/**
 * Lays what was changed over the entry as it is by now; one that somebody else has deleted comes back. Answers nothing
 * when the person goes back to editing.
 */
export async function changeEntry(before: ClusterEntry, changed: ClusterEntry) {
  const { dispatchClusterId } = changed;
  const visit = Visit.now();
  const { entries, schedules } = await servicesOf(visit);
  return saveChanges<ClusterEntry>(
    { changes: realChanges(before, changed), from: before },
    {
      visit,
      read: () =>
        findAdded(before.id ?? "", async () =>
          (await readEntries(schedules, changed)).find(({ id }) => id === before.id),
        ),
      write: (_changes, entry) => entries.updateEntry({ ...entry, dispatchClusterId }),
      fields: entryFields,
      wholes: entryWholes,
    },
  ).catch(async (failure) => {
    if (!(failure instanceof RecordGone)) throw failure;
    // Platforms may tell admins nothing of their own schedules. Then nobody says that the entry is gone.
    if (!(await schedules.read(dispatchClusterId ?? ""))) {
      await entries.updateEntry(changed);
      return changed;
    }
    return { ...changed, id: await createEntry(changed, visit) };
  });
}

/** Answers with the id of the new entry. */
export async function createEntry(entry: ClusterEntry, visit = Visit.now()): Promise<string | undefined> {
  const { entries, schedules } = await servicesOf(visit);
  return addOnce({
    what: entry,
    alike: async () => (await findAlike(schedules, entry)).map(({ id }) => id),
    send: () => entries.createEntry(entry),
  });
}

export async function deleteEntry(entry: ClusterEntry): Promise<void> {
  const { entries, schedules } = await servicesOf(Visit.now());
  await ensureGone(
    () => entries.deleteEntry(entry),
    async () => (await readEntries(schedules, entry)).some(({ id }) => id === entry.id),
  );
}
