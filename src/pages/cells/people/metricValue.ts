import { isMissing } from "../../../core/support/documents/isMissing";
import { asText } from "../../../expressions/templates/asText";

/** How a value of an entry reads; nothing where there is none. */
export function metricValue(value: unknown, type?: "boolean" | "array"): string | undefined {
  if (isMissing(value) || (Array.isArray(value) && value.length === 0)) return undefined;
  if (type === "boolean") return String(value === true || value === "true");
  return Array.isArray(value) ? value.map(asText).join(", ") : asText(value);
}
