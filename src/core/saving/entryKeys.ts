import { nextId } from "../support/records/ids";
import { recognise } from "./recognise";

const keys = new WeakMap<object, string>();

const isEntry = (value: unknown): value is object => typeof value === "object" && value !== null;

/** By this a list or record of a document is known while people change it, wherever it stands by then. */
export function entryKey(entry: object): string {
  const key = keys.get(entry) ?? `${nextId()}`;
  keys.set(entry, key);
  return key;
}

/** For the rows of a list on the screen. Single values have only their places. */
export const rowKey = (row: unknown, place: string | number) => (isEntry(row) ? entryKey(row) : place);

/** Whatever was changed here keeps its key. What the change left alone is still the same object. */
export function keepKeys(before: unknown, after: unknown): void {
  if (before === after || !isEntry(before) || !isEntry(after)) return;
  if (!keys.has(after)) keys.set(after, entryKey(before));
  const [parts, news] = [Object.values(before), Object.values(after)];
  if (parts.length !== news.length) return;
  for (const [index, part] of news.entries()) {
    if (part !== parts[index] && !parts.includes(part)) keepKeys(parts[index], part);
  }
}

/** Finds the entries again in a version that came from elsewhere. */
export function findKeys(before: object, after: object): void {
  for (const [entry, now] of recognise(before, after).found) {
    if (!keys.has(now)) keys.set(now, entryKey(entry));
  }
}

/** The names that lead to the entry with this key. */
export function wayTo(key: string, within: unknown): readonly string[] | undefined {
  if (!isEntry(within)) return undefined;
  if (keys.get(within) === key) return [];
  for (const [name, part] of Object.entries(within)) {
    const way = wayTo(key, part);
    if (way) return [name, ...way];
  }
  return undefined;
}
