/** Whether nothing was entered. 0 and false are answers. */
export function isMissing(value: unknown): value is undefined | null | "" {
  return value === undefined || value === null || value === "";
}

/** Whether a text, list, map or set holds something. Numbers and truth values never do. */
export function exists(value: unknown): boolean {
  if (typeof value === "string" || Array.isArray(value)) return value.length > 0;
  if (value instanceof Map || value instanceof Set) return value.size > 0;
  return typeof value === "object" && value !== null && Object.keys(value).length > 0;
}
