import { isMissing } from "../../../core/support/documents/isMissing";

/** How a value of an entry reads; nothing where there is none. */
export function metricValue(value: unknown, type?: "boolean" | "array"): string | undefined {
  if (isMissing(value) || (Array.isArray(value) && value.length === 0)) return undefined;
  if (type === "boolean") return String(value === true || value === "true");
  return Array.isArray(value) ? value.join(", ") : String(value);
}
