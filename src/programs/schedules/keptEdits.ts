import { UnfinishedWork } from "../../core/unfinished/UnfinishedWork";
import type { DispatchCluster } from "./DispatchClusterUserModel";

/** What somebody changed of a schedule without saving it. */
export const editsOf = (scheduleId?: string | null) =>
  new UnfinishedWork<Partial<DispatchCluster>>("schedule", scheduleId ?? "");

/** Keeps on the device how a schedule differs from the stored one; without an edited one, that is nothing. */
export function keepEdits(stored: DispatchCluster, edited?: DispatchCluster): void {
  const work = editsOf(stored.id);
  if (!edited) {
    work.drop();
    return;
  }
  // Entries are stored each by itself.
  const { entries: _, ...fields } = edited;
  const edits = Object.fromEntries(
    Object.entries(fields).filter(([field, value]) => value !== stored[field as keyof DispatchCluster]),
  );
  if (JSON.stringify(work.read()?.content) !== JSON.stringify(edits)) work.keep(edits, edited.name ?? "");
}
