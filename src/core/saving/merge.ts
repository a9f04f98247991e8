import { isMissing } from "../support/documents/isMissing";
import { isRecord } from "../support/documents/isRecord";
import { keyRows, type Rows } from "./keyRows";
import { mergeOrder } from "./mergeOrder";

/** What two people began with, and what each has made of it. What isn't there is undefined. */
export type Versions<Value = unknown> = { from: Value; mine: Value; theirs: Value };

/** The smallest part that both changed, and not to the same. */
export type ContestedPart = Versions & {
  /** Its field, then the entries around it by their names. */
  path: readonly string[];
};

/** Answers what stands of a part that both changed. */
export type Settle = (part: ContestedPart) => unknown;

/** The changes of both, also within records, lists, and texts that hold a JSON document. */
export function merge(versions: Versions, settle: Settle, path: readonly string[] = []): unknown {
  const areDocuments = Object.values(versions).every((value) => typeof value === "object" && value !== null);
  return mergeParts(areDocuments ? followMoves(versions) : versions, settle, path);
}

function mergeParts(versions: Versions, settle: Settle, path: readonly string[]): unknown {
  const { from, mine, theirs } = versions;
  if (isSame(mine, from)) return theirs;
  if (isSame(theirs, from) || isSame(mine, theirs)) return mine;

  if (isRecord(from) && isRecord(mine) && isRecord(theirs)) {
    const entriesOf = (record: object): Rows => new Map(Object.entries(record));
    const entries = { from: entriesOf(from), mine: entriesOf(mine), theirs: entriesOf(theirs) };
    return Object.fromEntries(mergeEntries(entries, (key) => key, settle, path));
  }
  if (Array.isArray(from) && Array.isArray(mine) && Array.isArray(theirs)) {
    const rows = keyRows({ from, mine, theirs });
    return [...mergeEntries(rows, (key) => nameOfRow(rows, key), settle, path).values()];
  }
  const documents = readDocuments(versions);
  if (!documents) return settle({ ...versions, path });
  const document = merge(documents, settle, path);
  // However it is written, a text that says all of it stays as it is.
  return isSame(document, documents.theirs) ? theirs : JSON.stringify(document);
}

const isSame = (one: unknown, other: unknown) => JSON.stringify(one) === JSON.stringify(other);

/** What either added, removed or moved stands. */
function mergeEntries(
  { from, mine, theirs }: Versions<Rows>,
  nameOf: (key: string) => string,
  settle: Settle,
  path: readonly string[],
): Rows {
  const keys = mergeOrder({ from: [...from.keys()], mine: [...mine.keys()], theirs: [...theirs.keys()] });
  const entries = keys.map((key) => {
    const versions = { from: from.get(key), mine: mine.get(key), theirs: theirs.get(key) };
    return [key, mergeParts(versions, settle, [...path, nameOf(key)])] as const;
  });
  return new Map(entries.filter(([, value]) => value !== undefined));
}

/** Where one gave an entry another list or key, and the other changed it in its old place, the change goes along. */
function followMoves(versions: Versions): Versions {
  const contested: ContestedPart[] = [];
  const note = (part: ContestedPart) => {
    contested.push(part);
    return part.mine;
  };
  mergeParts(versions, note, []);
  let followed = versions;
  for (const { from, mine, theirs } of contested) {
    if (isRecord(from) && mine === undefined) followed = withMoved(followed, "mine", "theirs", from, theirs);
    if (isRecord(from) && theirs === undefined) followed = withMoved(followed, "theirs", "mine", from, mine);
  }
  return followed;
}

type Side = "mine" | "theirs";

function withMoved(versions: Versions, mover: Side, other: Side, entry: unknown, changed: unknown): Versions {
  const [before, after] = [JSON.stringify(entry), JSON.stringify(changed)];
  const [start, there, here] = [versions.from, versions[mover], versions[other]].map((version) =>
    JSON.stringify(version),
  ) as [string, string, string];
  // Of several equal entries, nobody knows which one was moved.
  const isOnce = (text: string, part: string) => text.split(part).length === 2;
  if (!isOnce(start, before) || !isOnce(there, before) || !isOnce(here, after)) return versions;
  return {
    ...versions,
    [mover]: JSON.parse(there.replace(before, () => after)),
    [other]: JSON.parse(here.replace(after, () => before)),
  };
}

/** By what people know a row again: its name, or its place. */
function nameOfRow({ from, mine, theirs }: Versions<Rows>, key: string): string {
  const row = from.get(key) ?? theirs.get(key) ?? mine.get(key);
  const names = isRecord(row) ? [row.title, row.name, row.label, row.id] : [];
  const name = names.find((each) => typeof each === "string" && each);
  const rows = [from, theirs, mine].find((each) => each.has(key))!;
  return String(name ?? [...rows.keys()].indexOf(key) + 1);
}

/** Nothing where one of the texts holds no document. */
function readDocuments({ from, mine, theirs }: Versions): Versions<object> | undefined {
  const [one, other] = [readDocument(mine), readDocument(theirs)];
  const nothing = Array.isArray(one) ? [] : {};
  const start = isMissing(from) ? nothing : readDocument(from);
  return start && one && other && { from: start, mine: one, theirs: other };
}

function readDocument(text: unknown): object | undefined {
  if (typeof text !== "string") return undefined;
  try {
    const value: unknown = JSON.parse(text);
    return typeof value === "object" && value !== null ? value : undefined;
  } catch {
    return undefined;
  }
}
