import { choiceLabel } from "../../core/support/texts/choiceLabel";

/** A value as it appears in the middle of a text. */
export function asText(value: unknown): string {
  if (value === undefined || value === null) return "";
  if (Array.isArray(value)) return value.map(asText).join(",");
  return typeof value === "object" ? (choiceLabel(value) ?? JSON.stringify(value)) : String(value);
}
