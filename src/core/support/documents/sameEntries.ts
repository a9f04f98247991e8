/** Whether two values are the same, or two lists or plain records with the same entries. */
export function sameEntries(before: unknown, after: unknown): boolean {
  if (Object.is(before, after)) return true;
  if (Array.isArray(before) && Array.isArray(after)) {
    return before.length === after.length && after.every((entry, index) => Object.is(before[index], entry));
  }
  if (!isPlainRecord(before) || !isPlainRecord(after)) return false;
  const keys = Object.keys(after);
  return (
    keys.length === Object.keys(before).length &&
    keys.every((key) => key in before && Object.is(before[key], after[key]))
  );
}

/** Dates and the like have no entries to compare. */
function isPlainRecord(value: unknown): value is Record<string, unknown> {
  return typeof value === "object" && value !== null && Object.getPrototypeOf(value) === Object.prototype;
}
