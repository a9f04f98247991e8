import { isMissing } from "../../core/support/documents/isMissing";
import { typeableNumber } from "../../core/support/numbers/numbers";
import { choiceLabel } from "../../core/support/texts/choiceLabel";
import { capitalized } from "../../core/support/texts/texts";
import { say } from "../../locales/say";

/** A stored value as people read it. */
export function friendly(value: unknown): string {
  if (value === true || value === "true") return say("button.yes", "Yes");
  if (value === false || value === "false") return say("button.no", "No");
  if (isMissing(value) || value === "undefined") return "---";
  if (typeof value === "number") return typeableNumber(String(value));
  if (Array.isArray(value)) return value.map((each) => (each && choiceLabel(each)) ?? each).join(", ");
  return typeof value === "object" ? (choiceLabel(value) ?? JSON.stringify(value)) : String(value);
}

export function capitalize(value: unknown): string {
  return value ? capitalized(String(value).replace("-", " ")) : "---";
}
