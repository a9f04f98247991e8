import { grouped } from "../support/grouped";
import { isRecord } from "../support/isRecord";
import type { Versions } from "./merge";

/** The entries of a list or record by their keys, in their order. */
export type Rows = ReadonlyMap<string, unknown>;

type List = readonly unknown[];

/** Gives each row of a list a key, which it has in all versions. */
export function keyRows({ from, mine, theirs }: Versions<List>): Versions<Rows> {
  const keyed = (rows: List): Rows => {
    const origins = originsOf(rows, from);
    const found = new Map<string, unknown>();
    rows.forEach((row, index) => {
      // Two people's new rows are one only by their id or their whole content, however alike they are.
      let key = `${origins.get(index) ?? `new ${idOf(row) ?? JSON.stringify(row)}`}`;
      while (found.has(key)) key += "+";
      found.set(key, row);
    });
    return found;
  };
  return { from: keyed(from), mine: keyed(mine), theirs: keyed(theirs) };
}

/** Where each row stood before: the one with its id, its content, most of its content, or else its place. */
function originsOf(rows: List, before: List): ReadonlyMap<number, number> {
  const origins = new Map<number, number>();
  const free = new Set(before.keys());
  const isOpen = (index: number) => !origins.has(index);
  const pair = (index: number, origin?: number) => {
    if (origin === undefined || !isOpen(index) || !free.has(origin)) return;
    origins.set(index, origin);
    free.delete(origin);
  };

  for (const keyOf of [idOf, (row: unknown) => JSON.stringify(row)]) {
    const known = grouped([...free], (origin) => keyOf(before[origin]));
    rows.forEach((row, index) => {
      const key = keyOf(row);
      if (key !== undefined && isOpen(index)) pair(index, known.get(key)?.shift());
    });
  }

  const partsBefore = new Map([...free].map((origin) => [origin, new Set(partsOf(before[origin]))]));
  const parts = new Map(
    [...rows.keys()].filter(isOpen).map((index) => [index, new Set(partsOf(rows[index]))]),
  );
  const alike = [...parts].flatMap(([index, own]) =>
    [...partsBefore].map(([origin, others]) => ({
      index,
      origin,
      likeness: [...own].filter((part) => others.has(part)).length / Math.max(own.size, others.size),
      distance: Math.abs(index - origin),
    })),
  );
  const best = alike
    .filter(({ likeness }) => likeness >= 0.5)
    .sort((one, other) => other.likeness - one.likeness || one.distance - other.distance);
  for (const { index, origin } of best) pair(index, origin);

  // Single values have nothing else by which they could be known again.
  const isSingle = (known?: ReadonlySet<string>) => known !== undefined && known.size <= 1;
  for (const [index, own] of parts) {
    const place = index === 0 ? 0 : (origins.get(index - 1) ?? before.length) + 1;
    if (isSingle(own) && isSingle(partsBefore.get(place))) pair(index, place);
  }
  return origins;
}

function idOf(row: unknown): string | undefined {
  const id = isRecord(row) ? row.id : undefined;
  return typeof id === "string" || typeof id === "number" ? `${id}` : undefined;
}

/** The single values in a row, each with the way to it. The rows of lists within count by their content alone. */
function partsOf(value: unknown, path = ""): string[] {
  if (typeof value !== "object" || value === null) return [`${path}=${value}`];
  const isList = Array.isArray(value);
  return Object.entries(value).flatMap(([key, part]) => partsOf(part, isList ? path : `${path}.${key}`));
}
