import { grouped } from "../../core/support/grouped";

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
