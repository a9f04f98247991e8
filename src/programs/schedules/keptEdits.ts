import { AppContext } from "../../core/server/AppContext";
import { LocalStore } from "../../core/support/LocalStore";
import { StorageKeys } from "../../core/support/StorageKeys";
import { Util } from "../../core/support/Util";
import type { DispatchCluster } from "./DispatchClusterUserModel";

/** What somebody changed of a schedule without saving it. */
export type KeptEdits = { edits: Partial<DispatchCluster>; writtenAt: number };

const keyOf = (scheduleId?: string | null) => `${AppContext.userId}/${scheduleId}`;

const readAll = (): Record<string, KeptEdits> =>
  Util.safeParse(LocalStore.Instance.getOrgItem(StorageKeys.scheduleEdits), {}) ?? {};

/** In how many schedules somebody has changed something without saving it. */
export const countEdits = (): number => Object.keys(readAll()).length;

export const readEdits = (scheduleId?: string | null): KeptEdits | undefined => readAll()[keyOf(scheduleId)];

/** Keeps on the device how a schedule differs from the stored one; without an edited one, that is nothing. */
export function keepEdits(stored: DispatchCluster, edited?: DispatchCluster): void {
  const { [keyOf(stored.id)]: earlier, ...kept } = readAll();
  if (!edited && !earlier) return;
  if (edited) {
    // Entries are stored each by itself.
    const { entries: _, ...fields } = edited;
    const edits = Object.fromEntries(
      Object.entries(fields).filter(([field, value]) => value !== stored[field as keyof DispatchCluster]),
    );
    if (earlier && JSON.stringify(earlier.edits) === JSON.stringify(edits)) return;
    kept[keyOf(stored.id)] = { edits, writtenAt: Date.now() };
  }
  LocalStore.Instance.setOrgItem(StorageKeys.scheduleEdits, JSON.stringify(kept));
}
