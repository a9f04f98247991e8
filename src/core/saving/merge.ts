import { isMissing } from "../support/documents/isMissing";
import { isRecord } from "../support/documents/isRecord";
import { readDocument } from "../support/documents/readDocument";
import { sameContent, sameOrderedContent } from "../support/documents/sameContent";
import { keyRows, type Rows } from "./keyRows";
import { mergeOrder } from "./mergeOrder";
import { withoutMoves } from "./withoutMoves";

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
  const mayMove = Object.values(versions).every(isDocument) && !settled(versions, sameContent);
  if (!mayMove) return mergeParts(versions, settle, path);
  const unmoved = withoutMoves(versions as Versions<object>, (entry, isMeant) => {
    const within = [...path, nameOf(entry.from) ?? ""];
    return isMeant ? mergeParts(entry, settle, within) : settle({ ...entry, from: {}, path: within });
  });
  return mergeParts(unmoved, settle, path);
}

const isDocument = (value: unknown) => typeof value === "object" && value !== null;

/** What stands where at most one has changed it. */
function settled(
  { from, mine, theirs }: Versions,
  isSame: typeof sameContent,
): { value: unknown } | undefined {
  if (isSame(mine, from)) return { value: theirs };
  return isSame(theirs, from) || isSame(mine, theirs) ? { value: mine } : undefined;
}

function mergeParts(versions: Versions, settle: Settle, path: readonly string[]): unknown {
  const { from, mine, theirs } = versions;
  const whole = settled(versions, sameOrderedContent);
  if (whole) return whole.value;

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
  if (!documents) {
    // Nobody is asked about an order alone.
    const part = settled(versions, sameContent);
    return part ? part.value : settle({ ...versions, path });
  }
  const document = merge(documents, settle, path);
  // However it is written, a text that says all of it stays as it is.
  return sameOrderedContent(document, documents.theirs) ? theirs : JSON.stringify(document);
}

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

/** By what people know a row again: its name, or its place. */
function nameOfRow({ from, mine, theirs }: Versions<Rows>, key: string): string {
  const row = from.get(key) ?? theirs.get(key) ?? mine.get(key);
  const name = nameOf(row);
  const rows = [from, theirs, mine].find((each) => each.has(key))!;
  return String(name ?? [...rows.keys()].indexOf(key) + 1);
}

function nameOf(row: unknown): string | undefined {
  const names = isRecord(row) ? [row.title, row.name, row.label, row.id] : [];
  return names.find((each) => typeof each === "string" && each !== "") as string | undefined;
}

/** Nothing where one of the texts holds no document. */
function readDocuments({ from, mine, theirs }: Versions): Versions<object> | undefined {
  const [one, other] = [readDocument(mine), readDocument(theirs)];
  const nothing = Array.isArray(one) ? [] : {};
  const start = isMissing(from) ? nothing : readDocument(from);
  return start && one && other && { from: start, mine: one, theirs: other };
}
