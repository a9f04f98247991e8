import { grouped } from "../support/documents/grouped";
import { isRecord } from "../support/documents/isRecord";
import { contentText } from "../support/documents/sameContent";
import type { Versions } from "./merge";
import { longestRise } from "./mergeOrder";

/** The entries of a list or record by their keys, in their order. */
export type Rows = ReadonlyMap<string, unknown>;

type List = readonly unknown[];
type IdOf = (row: unknown) => string | undefined;

/** Gives each row of a list a key, which it has in all versions. */
export function keyRows({ from, mine, theirs }: Versions<List>): Versions<Rows> {
  const idOf = idsOf(from);
  const keyed = (rows: List): Rows => {
    const origins = originsOf(rows, from);
    const found = new Map<string, unknown>();
    rows.forEach((row, index) => {
      // Two people's new rows are one only by their id or their whole content, however alike they are.
      let key = `${origins.get(index) ?? `new ${idOf(row) ?? contentText(row)}`}`;
      while (found.has(key)) key += "+";
      found.set(key, row);
    });
    return found;
  };
  return { from: keyed(from), mine: keyed(mine), theirs: keyed(theirs) };
}

/** Where ids repeat, they are those of something that the rows refer to. */
function idsOf(rows: List): IdOf {
  const ids = rows.flatMap((row) => idIn(row) ?? []);
  return new Set(ids).size < ids.length ? () => undefined : idIn;
}

/** Where each row stood before: the one with its content, its id, much of its content, or else its place. */
export function originsOf(rows: List, before: List): ReadonlyMap<number, number> {
  const idOf = idsOf(before);
  const origins = new Map<number, number>();
  const free = new Set(before.keys());
  const isOpen = (index: number) => !origins.has(index);
  const pair = (index: number, origin?: number) => {
    if (origin === undefined || !isOpen(index) || !free.has(origin)) return;
    origins.set(index, origin);
    free.delete(origin);
  };

  const contents = grouped([...free], (origin) => contentText(before[origin]));
  const equal = rows.map((row) => contents.get(contentText(row)) ?? []);
  // Of several equal rows, each is the one that leaves most of the others in their order.
  const rise = longestRise(equal.flatMap((places) => places.toReversed()));
  const unmoved = [...rise].sort((one, other) => one - other);
  for (const [index, places] of equal.entries()) {
    if (places.includes(unmoved[0]!)) pair(index, unmoved.shift());
  }
  const isFree = (origin: number) => free.has(origin);
  for (const [index, places] of equal.entries()) pair(index, places.find(isFree));

  const ids = grouped([...free], (origin) => idOf(before[origin]));
  for (const [index, row] of rows.entries()) {
    const id = idOf(row);
    if (id !== undefined) pair(index, ids.get(id)?.[0]);
  }

  const partsBefore = new Map([...free].map((origin) => [origin, partsOf(before[origin])]));
  const parts = new Map([...rows.keys()].filter(isOpen).map((index) => [index, partsOf(rows[index])]));
  const alike = [...parts].flatMap(([index, own]) =>
    [...partsBefore].map(([origin, others]) => ({
      index,
      origin,
      likeness: likenessOf(own, others),
      distance: Math.abs(index - origin),
    })),
  );
  const best = alike
    .filter(({ likeness }) => likeness >= muchAlike)
    .sort((one, other) => other.likeness - one.likeness || one.distance - other.distance);
  for (const { index, origin } of best) pair(index, origin);

  // Single values and bare lists have nothing else by which they could be known again.
  const isSingle = (known?: Parts) => known !== undefined && Math.min(known.size, sizeOf(known)) <= 1;
  for (const [index, own] of parts) {
    const place = index === 0 ? 0 : (origins.get(index - 1) ?? before.length) + 1;
    if (isSingle(own) && isSingle(partsBefore.get(place))) pair(index, place);
  }
  return origins;
}

function idIn(row: unknown): string | undefined {
  const id = isRecord(row) ? row.id : undefined;
  return typeof id === "string" || typeof id === "number" ? `${id}` : undefined;
}

/** Rows with that much in common are versions of one: somebody may have named it anew and changed its list. */
export const muchAlike = 0.4;

/** What a row holds, by the way to it: a single value, or all that is in a list. */
type Parts = ReadonlyMap<string, ReadonlySet<string>>;

export function partsOf(row: unknown): Parts {
  const parts = new Map<string, Set<string>>();
  const read = (value: unknown, path: string, list?: Set<string>) => {
    if (isRecord(value)) {
      for (const [key, part] of Object.entries(value)) read(part, `${path}.${key}`, list);
      return;
    }
    const found = list ?? new Set();
    if (!list) parts.set(path, found);
    if (Array.isArray(value)) for (const part of value) read(part, path, found);
    else found.add(`${path}=${value}`);
  };
  read(row, "");
  return parts;
}

const sizeOf = (parts: Parts) => [...parts.values()].reduce((size, values) => size + values.size, 0);

/** How much of two rows is the same, from 0 to 1: of their fields, or of all that they hold. */
export function likenessOf(one: Parts, other: Parts): number {
  let fields = 0;
  let content = 0;
  for (const [path, values] of one) {
    const others = other.get(path);
    if (!others) continue;
    const same = [...values].filter((value) => others.has(value)).length;
    // A list stays the same one while somebody adds to it or takes from it. An empty one is less sure to be.
    const least = Math.min(values.size, others.size);
    fields += least === 0 ? (one.size > 1 ? 0.8 : muchAlike) : same / least;
    content += same;
  }
  return Math.max(
    fields / Math.max(one.size, other.size, 1),
    content / Math.max(sizeOf(one), sizeOf(other), 1),
  );
}
