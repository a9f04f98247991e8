import type { Versions } from "./merge";

type Keys = readonly string[];

/** The keys of both in their order. What I added or moved comes after the same one as in mine. */
export function mergeOrder({ from, mine, theirs }: Versions<Keys>): string[] {
  const places = new Map(from.map((key, place) => [key, place]));
  const left = longestRise(mine.flatMap((key) => places.get(key) ?? []));
  const theirKeys = new Set(theirs);
  const placed = new Set(mine.filter((key) => !left.has(places.get(key) ?? -1) || !theirKeys.has(key)));

  const order = theirs.filter((key) => !placed.has(key));
  const myKeys = new Set(mine);
  const isTheirNew = (key?: string) => key !== undefined && !places.has(key) && !myKeys.has(key);
  let next = 0;
  for (const key of mine) {
    if (placed.has(key)) {
      // What they added at the same place was there first.
      while (isTheirNew(order[next])) next += 1;
      order.splice(next, 0, key);
    }
    next = order.indexOf(key, placed.has(key) ? next : 0) + 1;
  }
  return order;
}

type Step = { place: number; before?: Step };

/** The longest row of places that only rise: who moves one thing leaves these where they are. */
export function longestRise(places: readonly number[]): ReadonlySet<number> {
  /** The last step of the best row of each length. */
  const ends: Step[] = [];
  for (const place of places) {
    const length = ends.findIndex((end) => end.place >= place);
    const at = length < 0 ? ends.length : length;
    ends[at] = { place, before: ends[at - 1] };
  }
  const rise = new Set<number>();
  for (let step = ends.at(-1); step; step = step.before) rise.add(step.place);
  return rise;
}
