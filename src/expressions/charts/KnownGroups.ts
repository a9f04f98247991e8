/** Groups lists, and keeps how they fell for as long as they live. It is for lists that don't change. */
export class KnownGroups {
  private readonly known = new WeakMap<readonly object[], Map<string, Map<string, object[]>>>();

  /** The same `name` has to stand for the same `keyOf`. */
  by<Item extends object>(
    items: readonly Item[],
    name: string,
    keyOf: (item: Item) => string,
  ): Map<string, Item[]> {
    const known = this.known.get(items) ?? new Map<string, Map<string, object[]>>();
    this.known.set(items, known);
    const groups = (known.get(name) as Map<string, Item[]> | undefined) ?? grouped(items, keyOf);
    known.set(name, groups);
    return groups;
  }
}

function grouped<Item>(items: readonly Item[], keyOf: (item: Item) => string): Map<string, Item[]> {
  const groups = new Map<string, Item[]>();
  for (const item of items) {
    const key = keyOf(item);
    const group = groups.get(key);
    if (group) group.push(item);
    else groups.set(key, [item]);
  }
  return groups;
}
