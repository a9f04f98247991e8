import { AppContext } from "../../core/server/AppContext";
import { accepted, acceptedOrThrow } from "../../core/server/accepted";
import { ClusterEntryUserService } from "./ClusterEntryUserService";
import type { ClusterEntry } from "./clusterEntryMutations";

/** Admins save entries as admins, also those of their own schedules. */
async function service() {
  if (!AppContext.isAdmin) return ClusterEntryUserService.Instance;
  const { ClusterEntryAdminService } = await import("./ClusterEntryAdminService");
  return ClusterEntryAdminService.Instance;
}

/** Answers with the id of the stored entry. What the server refuses is a failure. */
export async function storeEntry(entry: ClusterEntry): Promise<string | undefined> {
  const entries = await service();
  if (entry.id) {
    await acceptedOrThrow(entries.updateEntry(entry));
    return entry.id;
  }
  const reply = await entries.createEntry(entry);
  if (!accepted(reply)) throw new Error(`Refused: ${JSON.stringify(reply.data)}`);
  return reply.data.addClusterEntryToCluster?.id ?? undefined;
}

export async function deleteEntry(entry: ClusterEntry): Promise<void> {
  await acceptedOrThrow((await service()).deleteEntry(entry));
}
