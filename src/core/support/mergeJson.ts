import { isRecord } from "./isRecord";

/** A value as two people began with it, and what each has made of it. */
type Versions<Value> = { from: Value; mine: Value; theirs: Value };
type Side = "mine" | "theirs";
type Entries = Readonly<Record<string, unknown>>;

/**
 * The changes of two people to one JSON document, in one text. Where both changed the same part, the winner's holds.
 * Nothing where a text is no document.
 */
export function mergeJson({ from, mine, theirs }: Versions<unknown>, winner: Side): string | undefined {
  const [start, one, other] = [from, mine, theirs].map(readRecord);
  return start && one && other && JSON.stringify(merged({ from: start, mine: one, theirs: other }, winner));
}

export function readRecord(text: unknown): Entries | undefined {
  try {
    const value: unknown = JSON.parse(String(text));
    return isRecord(value) ? value : undefined;
  } catch {
    return undefined;
  }
}

function merged({ from, mine, theirs }: Versions<unknown>, winner: Side): unknown {
  if (isSame(mine, from)) return theirs;
  if (isSame(theirs, from)) return mine;
  if (isRecord(from) && isRecord(mine) && isRecord(theirs))
    return mergedRecord({ from, mine, theirs }, winner);
  const areLists = Array.isArray(from) && Array.isArray(mine) && Array.isArray(theirs);
  if (areLists && keepsPlaces(from, mine) && keepsPlaces(from, theirs)) {
    return Object.values(
      mergedRecord({ from: { ...from }, mine: { ...mine }, theirs: { ...theirs } }, winner),
    );
  }
  return { mine, theirs }[winner];
}

/** The order of the keys is a part of the document: it is that of whoever changed it. */
function mergedRecord({ from, mine, theirs }: Versions<Entries>, winner: Side): Entries {
  const hasMyOrder = !isSame(Object.keys(mine), Object.keys(from));
  const keys = Object.keys(hasMyOrder ? { ...mine, ...theirs } : { ...theirs, ...mine });
  const entries = keys.map((key) => {
    const versions = { from: from[key], mine: mine[key], theirs: theirs[key] };
    return [key, merged(versions, winner)] as const;
  });
  return Object.fromEntries(entries.filter(([, value]) => value !== undefined));
}

/** Whether the rows are still those that they were. After a move, the same place means another row. */
function keepsPlaces(from: readonly unknown[], rows: readonly unknown[]): boolean {
  const known = from.map((row) => JSON.stringify(row));
  const others = new Set(known);
  return known.every((row, index) => {
    const now = JSON.stringify(rows[index]);
    return now === row || !others.has(now);
  });
}

const isSame = (one: unknown, other: unknown) => JSON.stringify(one) === JSON.stringify(other);
