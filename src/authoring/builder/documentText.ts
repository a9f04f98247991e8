import { isRecord } from "../../core/support/isRecord";
import { withEntry } from "./entryPath";

/** A stored text as a document; nothing where it is none. */
export function readDocument(text: string): object | undefined {
  return readEntry(text && text !== "null" ? text : "{}", true)?.entry as object | undefined;
}

/** The value that a JSON text says; nothing where it has mistakes. */
export function readEntry(text: string, mustBeObject: boolean): { entry: unknown } | undefined {
  try {
    const entry: unknown = JSON.parse(text);
    return isRecord(entry) || !mustBeObject ? { entry } : undefined;
  } catch {
    return undefined;
  }
}

const hole = "\u0000 an entry that is being typed";

/** The document's text, laid out to be mended, with an entry in it as it was typed, mistakes and all. */
export function textWithBrokenEntry(document: object, path: string, typed: string): string {
  return JSON.stringify(withEntry(document, path, hole), null, 2).replace(JSON.stringify(hole), () => typed);
}
