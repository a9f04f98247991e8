/** The same where a long text may be stored in pieces. */
export const asWholeText = (value: unknown): string =>
  Array.isArray(value) ? value.join("") : asText(value);

/** A stored value as the text of an input. An empty record is what a new entry of a list of texts starts as. */
export function asText(value: unknown): string {
  if (value == null) return "";
  if (typeof value !== "object") return String(value);
  return Object.keys(value).length ? JSON.stringify(value) : "";
}
