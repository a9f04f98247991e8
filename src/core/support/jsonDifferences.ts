import { isRecord } from "./isRecord";
import { readRecord } from "./mergeJson";

/** A part that differs, and what it is in either document; nothing where a document lacks it. */
export type JsonDifference = { path: string; mine: unknown; theirs: unknown };

/** The smallest parts in which two JSON texts differ. Nothing where one of them is no document. */
export function jsonDifferences(mine: unknown, theirs: unknown): JsonDifference[] | undefined {
  const [one, other] = [readRecord(mine), readRecord(theirs)];
  return one && other && differencesAt([], one, other);
}

function differencesAt(keys: readonly string[], mine: unknown, theirs: unknown): JsonDifference[] {
  if (JSON.stringify(mine) === JSON.stringify(theirs)) return [];
  const areLists = Array.isArray(mine) && Array.isArray(theirs);
  if (!areLists && !(isRecord(mine) && isRecord(theirs))) return [{ path: keys.join(" › "), mine, theirs }];
  const [one, other] = [Object(mine), Object(theirs)];
  const parts = Object.keys({ ...one, ...other });
  return parts.flatMap((key) =>
    differencesAt([...keys, areLists ? String(Number(key) + 1) : key], one[key], other[key]),
  );
}
