const mark = "\u0000JSON with mistakes: ";
const markedTexts = /"\\u0000JSON with mistakes: (?:[^"\\]|\\.)*"/g;

/** Takes a value's place in a document while its JSON text has mistakes. */
export const brokenJson = (typed: string): string => mark + typed;

/** What was typed, where a value is such a text. */
export const typedJson = (value: unknown): string | undefined =>
  typeof value === "string" && value.startsWith(mark) ? value.slice(mark.length) : undefined;

/** A document's JSON text, and how many texts with mistakes stand in it. With any, it is laid out to be mended. */
export function jsonTextOf(document: unknown): { text: string; errorCount: number } {
  const compact = JSON.stringify(document);
  const errorCount = compact.match(markedTexts)?.length ?? 0;
  if (errorCount === 0) return { text: compact, errorCount };
  const text = JSON.stringify(document, null, 2).replace(
    markedTexts,
    (marked) => typedJson(JSON.parse(marked))!,
  );
  return { text, errorCount };
}
