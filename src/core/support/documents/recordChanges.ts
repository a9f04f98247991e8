import { isMissing } from "./isMissing";
import { readDocument } from "./readDocument";
import { sameContent, sameOrderedContent } from "./sameContent";

/** Values by field. */
type Fields = Readonly<Record<string, unknown>>;

/** As people enter it: each blank of a text counts. Forms write an empty text where the server has nothing. */
export function sameInput(one: unknown, other: unknown): boolean {
  if (isMissing(one) || isMissing(other)) return isMissing(one) && isMissing(other);
  return one === other || (typeof one === "object" && JSON.stringify(one) === JSON.stringify(other));
}

/** As it is stored: a server may write the document in a text in its own way. */
export function sameValue(one: unknown, other: unknown, isSame = sameContent): boolean {
  if (sameInput(one, other)) return true;
  const [left, right] = [one, other].map((value) => readDocument(value) ?? value);
  return typeof left === "object" && typeof right === "object" && isSame(left, right);
}

/** The same value, with the names of a document in the same order. */
export const sameOrderedValue = (one: unknown, other: unknown): boolean =>
  sameValue(one, other, sameOrderedContent);

/** Without what was typed and taken back again. */
export function realChanges(record: Fields, changes: Fields, isSame = sameValue): Fields {
  return Object.fromEntries(
    Object.entries(changes).filter(([field, value]) => !isSame(value, record[field])),
  );
}

type Values<Value> = Readonly<Record<string, Value>>;

export const only = <Value>(values: Values<Value>, fields: readonly string[]): Values<Value> =>
  Object.fromEntries(Object.entries(values).filter(([field]) => fields.includes(field)));

export const without = <Value>(values: Values<Value>, fields: readonly string[]): Values<Value> =>
  Object.fromEntries(Object.entries(values).filter(([field]) => !fields.includes(field)));
