import { traits } from "./traits";

/** Shorter keys first, and blanks after the signs: the same values in other letters. */
function textOf(value: unknown): string {
  if (Array.isArray(value)) return `[${value.map(textOf).join(", ")}]`;
  if (typeof value !== "object" || value === null) return JSON.stringify(value);
  const fields = Object.entries(value)
    .filter(([, inner]) => inner !== null || !traits.has("nulls"))
    .sort(([one], [other]) => one.length - other.length || (one < other ? -1 : 1));
  return `{${fields.map(([key, inner]) => `${JSON.stringify(key)}: ${textOf(inner)}`).join(", ")}}`;
}

const written = new Map<string, string>();

/** JSON as a database gives it back that keeps its values, not its text. */
export function storedJson(text: string): string {
  if (!/^\s*[[{]/.test(text)) return text;
  // Thousands of entries carry the settings of one tracker.
  const known = written.get(text);
  if (known !== undefined) return known;
  if (written.size === 1000) written.clear();
  try {
    written.set(text, textOf(JSON.parse(text)));
  } catch {
    written.set(text, text);
  }
  return written.get(text)!;
}
