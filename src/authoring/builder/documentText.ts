import { isRecord } from "../../core/support/documents/isRecord";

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
