import { isRecord } from "../support/documents/isRecord";
import type { Versions } from "./merge";
import { recognise } from "./recognise";

type Merge = (
  entry: Versions,
  /** Both have decided about it. Otherwise one of them removed all that was around it, and may not have meant it. */
  isMeant: boolean,
) => unknown;

/** An entry that somebody moved. */
type Moved = {
  /** The entry where it belongs by now. */
  home: object;
  versions: Versions;
  isMeant: boolean;
};

/**
 * The versions as if nobody had moved an entry to another list or key: it is new where it belongs by now, with the
 * changes of both, and was never elsewhere. Where each put it somewhere else, it stands where I did.
 */
export function withoutMoves(versions: Versions<object>, merge: Merge): Versions {
  // In a copy, no two places hold the same object.
  const copies = inAll(versions, (version) => JSON.parse(JSON.stringify(version)) as object);
  const moves = movesIn(copies);
  if (moves.size === 0) return versions;

  const unsettled = new Set(moves.values());
  const settled = (value: unknown): unknown => {
    const moved = moves.get(value as object);
    if (!moved) return inside(value);
    if (moved.home !== value) return undefined;
    unsettled.delete(moved);
    return merge(inAll(moved.versions, inside), moved.isMeant);
  };
  const inside = (value: unknown): unknown => {
    if (Array.isArray(value)) return value.map(settled).filter((row) => row !== undefined);
    if (!isRecord(value)) return value;
    const entries = Object.entries(value).map(([key, part]) => [key, settled(part)] as const);
    return Object.fromEntries(entries.filter(([, part]) => part !== undefined));
  };
  const rewritten = inAll(copies, inside);
  // Where each put one entry into the other, both stay as they are, and nothing is lost.
  return unsettled.size === 0 ? rewritten : versions;
}

/** What was moved, by the entry in each of the versions. */
function movesIn({ from, mine, theirs }: Versions<object>): ReadonlyMap<object, Moved> {
  const changes = [recognise(from, mine), recognise(from, theirs)] as const;
  const holders = new Map(holdersIn(from));
  const moves = new Map<object, Moved>();
  for (const entry of changes.flatMap(({ moved }) => [...moved])) {
    const [my, their] = changes.map(({ found }) => found.get(entry));
    const isMine = changes[0].moved.has(entry);
    const moved = {
      home: (isMine ? my : their)!,
      versions: { from: entry, mine: my, theirs: their },
      isMeant: changes.every(({ found }) => found.has(entry) || found.has(holders.get(entry)!)),
    };
    for (const version of [entry, my, their]) if (version) moves.set(version, moved);
  }
  return moves;
}

/** Each list and record, with the one that it stands in. */
function holdersIn(value: unknown): [part: object, holder: object][] {
  if (typeof value !== "object" || value === null) return [];
  const parts = Object.values(value).filter((part) => typeof part === "object" && part !== null);
  return parts.flatMap((part) => [[part, value], ...holdersIn(part)]);
}

const inAll = <Value, Result>({ from, mine, theirs }: Versions<Value>, make: (value: Value) => Result) => ({
  from: make(from),
  mine: make(mine),
  theirs: make(theirs),
});
