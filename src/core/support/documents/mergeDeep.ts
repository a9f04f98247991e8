import { isRecord } from "./isRecord";

/** A new record with the entries of both; where both have one, that of `over` wins. Records within are merged, too. */
export function mergeDeep(base: object, over: object): Record<string, unknown> {
  const merged = new Map<string, unknown>(Object.entries(base));
  for (const [key, value] of Object.entries(over)) {
    const own = merged.get(key);
    merged.set(key, isRecord(own) && isRecord(value) ? mergeDeep(own, value) : value);
  }
  return Object.fromEntries(merged);
}
