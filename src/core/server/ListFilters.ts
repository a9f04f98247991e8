import { byName } from "./byName";

type Entry = { id?: string | null; name?: string | null; handle?: string | null };

export const ListFilters = {
  filterSecurityList<T extends Entry>(
    list: readonly T[],
    grants: readonly { entityId?: string | null }[],
  ): T[] {
    const granted = new Set(grants.map(({ entityId }) => entityId));
    return list.filter(({ id }) => granted.has(id));
  },

  uniqueAndSorted<T extends Entry>(list: readonly T[]): T[] {
    const firstOfId = new Map<T["id"], T>();
    for (const entry of list) if (!firstOfId.has(entry.id)) firstOfId.set(entry.id, entry);
    return [...firstOfId.values()].sort(byName);
  },

  filterHandle<T extends Entry>(list: readonly T[], handles: readonly string[]): T[] {
    return list.filter(({ handle }) => handle != null && handles.includes(handle));
  },
};
