import { isRecord } from "./isRecord";

/** A setting that is null is none. In lists it keeps the others in their places. */
export function withoutNulls<Value>(value: Value): Value {
  if (Array.isArray(value)) return value.map(withoutNulls) as Value;
  if (!isRecord(value)) return value;
  const given = Object.entries(value).filter(([, setting]) => setting !== null);
  return Object.fromEntries(given.map(([name, setting]) => [name, withoutNulls(setting)])) as Value;
}
