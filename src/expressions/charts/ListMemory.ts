/** Keeps what was worked out of lists, for as long as these live. It is for lists that don't change. */
export class ListMemory {
  private readonly known = new WeakMap<readonly object[], Map<string, unknown>>();

  /** The same `name` has to stand for the same `workOut`. */
  recall<Item extends object, Result>(
    list: readonly Item[],
    name: string,
    workOut: (list: readonly Item[]) => Result,
  ): Result {
    const known = this.known.get(list) ?? new Map<string, unknown>();
    this.known.set(list, known);
    if (!known.has(name)) known.set(name, workOut(list));
    return known.get(name) as Result;
  }
}
