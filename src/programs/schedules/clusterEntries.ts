import { AppContext } from "../../core/server/AppContext";
import { ClusterEntryUserService } from "./ClusterEntryUserService";
import type { ClusterEntry } from "./clusterEntryMutations";
import { DispatchClusterUserModel } from "./DispatchClusterUserModel";

/** Admins save entries as admins, also those of their own schedules. */
async function service() {
  if (!AppContext.isAdmin) return ClusterEntryUserService.Instance;
  const { ClusterEntryAdminService } = await import("./ClusterEntryAdminService");
  return ClusterEntryAdminService.Instance;
}

/** The id of an entry that was sent, if it was stored and only the answer got lost. */
export async function findSent({ id, dispatchClusterId = "", ...sent }: ClusterEntry) {
  if (id) return id;
  const schedule = await readSchedule(dispatchClusterId);
  const fields = Object.keys(sent) as (keyof typeof sent)[];
  const stored = schedule?.entries?.find((entry) => fields.every((field) => entry[field] === sent[field]));
  return stored?.id ?? undefined;
}

async function readSchedule(id: string) {
  if (!AppContext.isAdmin) return DispatchClusterUserModel.Instance.read(id);
  const { DispatchClusterAdminModel } = await import("./DispatchClusterAdminModel");
  return DispatchClusterAdminModel.Instance.read(id);
}

/** Answers with the id of the stored entry. */
export async function storeEntry(entry: ClusterEntry): Promise<string | undefined> {
  const entries = await service();
  if (entry.id) {
    await entries.updateEntry(entry);
    return entry.id;
  }
  const { data } = await entries.createEntry(entry);
  return data.addClusterEntryToCluster?.id ?? undefined;
}

export async function deleteEntry(entry: ClusterEntry): Promise<void> {
  await (await service()).deleteEntry(entry);
}
