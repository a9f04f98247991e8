import { grouped } from "../support/documents/grouped";
import { isRecord } from "../support/documents/isRecord";
import { contentText, sameContent } from "../support/documents/sameContent";
import { likenessOf, muchAlike, originsOf, partsOf } from "./keyRows";

/** What became of the entries of a document in another version of it. */
export type Recognised = {
  /** What each record and list is by now. */
  found: ReadonlyMap<object, object>;
  /** Those, as they were, that stand in another list or under another key. */
  moved: ReadonlySet<object>;
};

export function recognise(before: object, after: object): Recognised {
  const found = new Map<object, object>();
  const moved = new Set<object>();
  const gone = new Set<object>();
  const come = new Set<object>();

  const same = sameIn(before, after);

  const know = (one: object, other: object) => {
    found.set(one, other);
    gone.delete(one);
    come.delete(other);
  };
  /** Nothing in them has changed. */
  const pairAll = (one: object, other: object) => {
    know(one, other);
    const parts = other as Readonly<Record<string, object>>;
    for (const [name, part] of Object.entries(one)) if (isObject(part)) pairAll(part, parts[name]!);
  };
  const pair = (one: object, other: object) => {
    if (sameContent(one, other)) return pairAll(one, other);
    know(one, other);
    const left = new Set(Object.values(other));
    for (const [entry, now] of pairsIn(one, other, same)) {
      if (isObject(entry) && isSameKind(entry, now)) {
        left.delete(now);
        pair(entry, now);
      } else for (const record of recordsIn(entry)) gone.add(record);
    }
    for (const entry of left) for (const record of recordsIn(entry)) come.add(record);
  };
  const move = (one: object, other: object) => {
    if (!gone.has(one) || !come.has(other)) return;
    moved.add(one);
    pair(one, other);
  };
  pair(before, after);

  // What stands around others comes first: they go with it.
  const equal = grouped([...come].filter(isTelling), (entry) => contentText(entry));
  for (const entry of gone) {
    const same = isTelling(entry) && equal.get(contentText(entry))?.find((each) => come.has(each));
    if (same) move(entry, same);
  }
  if (gone.size * come.size > mostPairs) return { found, moved };
  const parts = [...come].map((other) => ({ other, parts: partsOf(other) }));
  const alike = [...gone].filter(isTelling).flatMap((entry) => {
    const own = partsOf(entry);
    return parts.map(({ other, parts }) => ({ entry, other, likeness: likenessOf(own, parts) }));
  });
  const best = alike
    .filter(({ likeness }) => likeness >= muchAlike)
    .sort((one, other) => other.likeness - one.likeness);
  for (const { entry, other } of best) move(entry, other);
  return { found, moved };
}

/** Where so much is new, nobody has moved it. */
const mostPairs = 10_000;

/** Of entries that say next to nothing, nobody knows which is which. */
const isTelling = (entry: object) => valuesIn(entry, 2) === 2;

const isObject = (value: unknown): value is object => typeof value === "object" && value !== null;

/** How many single values there are, up to a number. */
function valuesIn(value: unknown, most: number): number {
  if (!isObject(value)) return 1;
  let count = 0;
  for (const part of Object.values(value)) {
    count += valuesIn(part, most - count);
    if (count >= most) return most;
  }
  return count;
}

const isSameKind = (one: unknown, other: unknown): other is object =>
  (isRecord(one) && isRecord(other)) || (Array.isArray(one) && Array.isArray(other));

/** Entries that are as they were, wherever they stand, both ways. What there is twice can be either. */
function sameIn(before: object, after: object): ReadonlyMap<unknown, unknown> {
  const [ones, others] = [before, after].map((version) =>
    grouped(recordsIn(version).filter(isTelling), (entry) => contentText(entry)),
  ) as [Map<string, object[]>, Map<string, object[]>];
  const same = new Map<unknown, unknown>();
  for (const [text, [one, ...twins]] of ones) {
    const [other, ...more] = others.get(text) ?? [];
    if (!other || twins.length + more.length > 0) continue;
    same.set(one, other);
    same.set(other, one);
  }
  return same;
}

/** What each part of a list or record is by now. */
function pairsIn(one: object, other: object, same: ReadonlyMap<unknown, unknown>): [unknown, unknown][] {
  if (!Array.isArray(one) || !Array.isArray(other)) {
    return Object.entries(one).map(([key, part]) => [part, (other as Record<string, unknown>)[key]]);
  }
  const staysIn = (rows: readonly unknown[]) => (row: unknown) =>
    !same.has(row) || rows.includes(same.get(row));
  const [rows, now] = [one.filter(staysIn(other)), other.filter(staysIn(one))];
  const places = new Map([...originsOf(now, rows)].map(([index, origin]) => [rows[origin], now[index]]));
  return one.map((row) => [row, places.get(row)]);
}

/** The records in a value, itself among them, from the outside in. */
function recordsIn(value: unknown, found: object[] = []): object[] {
  if (!isObject(value)) return found;
  if (isRecord(value)) found.push(value);
  for (const part of Object.values(value)) recordsIn(part, found);
  return found;
}
