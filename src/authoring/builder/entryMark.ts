import { entryKey, wayTo } from "../../core/saving/entryKeys";
import { pathKeys } from "../../core/support/documents/paths";
import { entryPath, wholeDocument } from "./entryPath";

/** An entry of a document wherever it stands by then: what has a key of its own, and the names that lead on from there. */
export type EntryMark = { key: string; below: readonly string[] };

/** A fixed one keeps to its path, also while nothing is there. */
export function markAt(document: object, path: string, isFixed = false): EntryMark {
  const names = path === wholeDocument ? [] : pathKeys(path);
  let [entry, depth]: [object, number] = [document, 0];
  while (!isFixed && depth < names.length) {
    const next: unknown = (entry as Record<string, unknown>)[names[depth]!];
    if (typeof next !== "object" || next === null) break;
    entry = next;
    depth += 1;
  }
  return { key: entryKey(entry), below: names.slice(depth) };
}

/** Where the marked entry stands; nothing where it is gone. */
export function placeOf({ key, below }: EntryMark, document: object): string | undefined {
  const way = wayTo(key, document);
  return way && [...way, ...below].reduce(entryPath, wholeDocument);
}
