import { withEntry } from "./entryPath";

/** A stored text as a document; nothing where it is none. */
export function readDocument(text: string): object | undefined {
  return readEntry(text && text !== "null" ? text : "{}", true)?.entry as object | undefined;
}

/** The value that a JSON text says; nothing where it has mistakes. */
export function readEntry(text: string, mustBeObject: boolean): { entry: unknown } | undefined {
  try {
    const entry: unknown = JSON.parse(text);
    const isObject = typeof entry === "object" && entry !== null && !Array.isArray(entry);
    return isObject || !mustBeObject ? { entry } : undefined;
  } catch {
    return undefined;
  }
}

const texts = new WeakMap<object, string>();

/**
 * What `JSON.stringify` says. A document is never changed in itself: of a year of days, only the one that is another
 * since the last time is written out again.
 */
export function documentText(value: unknown, depth = 2): string {
  if (typeof value !== "object" || value === null || depth === 0) return JSON.stringify(value ?? null);
  const known = texts.get(value);
  if (known !== undefined) return known;
  const below = (part: unknown) => documentText(part, depth - 1);
  const text = Array.isArray(value)
    ? `[${value.map(below).join(",")}]`
    : `{${Object.entries(value)
        .filter(([, part]) => part !== undefined)
        .map(([key, part]) => `${JSON.stringify(key)}:${below(part)}`)
        .join(",")}}`;
  texts.set(value, text);
  return text;
}

const hole = "\u0000 an entry that is being typed";

/** The document's text, laid out to be mended, with an entry in it as it was typed, mistakes and all. */
export function textWithBrokenEntry(document: object, path: string, typed: string): string {
  return JSON.stringify(withEntry(document, path, hole), null, 2).replace(JSON.stringify(hole), () => typed);
}
