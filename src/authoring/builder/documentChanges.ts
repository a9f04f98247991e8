import { newKey } from "../../core/support/records/ids";
import type { ArraySection, ObjectSection } from "../sections/BuilderSection";
import { entryAt, entryPath, holderOf, withEntry } from "./entryPath";

/** A changed document, and where the entry stands in it that the change was about. */
export type Change = { document: object; path: string };

type Entries = Readonly<Record<string, unknown>>;

const rowsAt = (document: object, path: string) => (entryAt(document, path) ?? []) as readonly unknown[];
const entriesAt = (document: object, path: string) => (entryAt(document, path) ?? {}) as Entries;

/** A key that says nothing yet, until somebody names the entry. */
export const blankKey = (isTaken: (key: string) => boolean = () => false) => newKey("property", isTaken);
export const isBlankKey = (key: string) => /^property\d+$/.test(key);

/** Keys that every object has by birth can't be told from those of the document. */
const isTaken = (entries: Entries, key: string) => key in entries || key === "prototype";

export function addRow(document: object, { path, template = {} }: ArraySection): Change {
  const rows = rowsAt(document, path);
  const row = typeof template === "function" ? template(rows) : structuredClone(template);
  return {
    document: withEntry(document, path, [...rows, row]),
    path: entryPath(path, rows.length),
  };
}

export function addProperty(
  document: object,
  { path, template = {}, firstKey }: ObjectSection,
  chosen = firstKey,
): Change {
  const entries = entriesAt(document, path);
  const isFree = chosen && !isTaken(entries, chosen);
  const key = isFree ? chosen : blankKey((each) => isTaken(entries, each));
  return {
    document: withEntry(document, path, { ...entries, [key]: structuredClone(template) }),
    path: entryPath(path, key),
  };
}

/** The entry keeps its place among the others, and none of them is overwritten. */
export function renameEntry(document: object, path: string, name: string): Change {
  const { holder, key } = holderOf(path);
  const entries = entriesAt(document, holder);
  if (name === key) return { document, path };
  let free = name;
  while (isTaken(entries, free)) free += "_";
  const renamed = Object.entries(entries).map(([each, entry]) => [each === key ? free : each, entry]);
  return {
    document: withEntry(document, holder, Object.fromEntries(renamed)),
    path: entryPath(holder, free),
  };
}

/** The rows behind a removed one move up. */
export function removeEntry(document: object, path: string): object {
  const { holder, key } = holderOf(path);
  const entries = entryAt(document, holder);
  if (Array.isArray(entries)) return withEntry(document, holder, entries.toSpliced(Number(key), 1));
  const others = Object.entries(entries as Entries).filter(([each]) => each !== key);
  return withEntry(document, holder, Object.fromEntries(others));
}

const moved = <Row>(rows: readonly Row[], from: number, to: number): Row[] =>
  rows.toSpliced(from, 1).toSpliced(to, 0, rows[from]!);

export function moveRow(document: object, list: string, from: number, to: number): Change {
  const rows = moved(rowsAt(document, list), from, to);
  return { document: withEntry(document, list, rows), path: entryPath(list, to) };
}

/** Keys that are whole numbers always come first, in their order. */
export function moveKey(document: object, holder: string, from: number, to: number): Change {
  const entries = Object.entries(entriesAt(document, holder));
  return {
    document: withEntry(document, holder, Object.fromEntries(moved(entries, from, to))),
    path: entryPath(holder, entries[from]![0]),
  };
}

/** An item of the lists that a row holds by the names of their groups. */
export type ChildPlace = { group: string; index: number };

/** Within a group two items change places; into another group the item moves, ahead of the one it was dropped on. */
export function moveChild(document: object, groups: string, from: ChildPlace, to: ChildPlace): Change {
  const source = entryPath(groups, from.group);
  const target = entryPath(groups, to.group);
  const items = rowsAt(document, source);
  const item = items[from.index];
  const path = entryPath(target, to.index);
  if (source === target) {
    const swapped = items.with(from.index, items[to.index]).with(to.index, item);
    return { document: withEntry(document, source, swapped), path };
  }
  const without = withEntry(document, source, items.toSpliced(from.index, 1));
  return {
    document: withEntry(without, target, rowsAt(document, target).toSpliced(to.index, 0, item)),
    path,
  };
}
