type Entry = { id?: string | null };

const idsOf = (entries: readonly Entry[]) => new Set(entries.map(({ id }) => id));

/** Pages can overlap when entries arrived in between. The first occurrence stays. */
export function appendPage<T extends Entry>(held: readonly T[], page: readonly T[]): T[] {
  const known = idsOf(held);
  return [...held, ...page.filter(({ id }) => !known.has(id))];
}

/**
 * The list after its first page was read again: new entries stand before the others, what the page lacks within its
 * reach is gone, and all that was loaded further down stays. Nothing when the two don't meet.
 */
export function renewHead<T extends Entry>(held: readonly T[], head: readonly T[]): T[] | undefined {
  const [known, fresh] = [idsOf(held), idsOf(head)];
  // An old entry can have moved to the top; the last one that both have tells how far the page reaches.
  const last = head.findLast(({ id }) => known.has(id));
  if (!last) return undefined;
  const reach = held.findIndex(({ id }) => id === last.id);
  return [...head, ...held.slice(reach + 1).filter(({ id }) => !fresh.has(id))];
}
