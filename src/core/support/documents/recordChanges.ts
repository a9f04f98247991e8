import { isMissing } from "./isMissing";

/** Values by field. */
type Fields = Readonly<Record<string, unknown>>;

/** Forms write an empty text where the server has nothing. */
export function sameValue(one: unknown, other: unknown): boolean {
  if (isMissing(one) || isMissing(other)) return isMissing(one) && isMissing(other);
  return one === other || (typeof one === "object" && JSON.stringify(one) === JSON.stringify(other));
}

/** Without what was typed and taken back again. */
export function realChanges(record: Fields, changes: Fields): Fields {
  return Object.fromEntries(
    Object.entries(changes).filter(([field, value]) => !sameValue(value, record[field])),
  );
}

/** The changed fields that somebody else has changed, too, since they were read, and not to the same value. */
export function contestedFields(read: Fields, now: Fields, changes: Fields): string[] {
  return Object.keys(changes).filter(
    (field) => !sameValue(now[field], read[field]) && !sameValue(now[field], changes[field]),
  );
}

type Values<Value> = Readonly<Record<string, Value>>;

export const only = <Value>(values: Values<Value>, fields: readonly string[]): Values<Value> =>
  Object.fromEntries(Object.entries(values).filter(([field]) => fields.includes(field)));

export const without = <Value>(values: Values<Value>, fields: readonly string[]): Values<Value> =>
  Object.fromEntries(Object.entries(values).filter(([field]) => !fields.includes(field)));
