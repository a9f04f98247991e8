import { countSteps } from "../../core/support/documents/steps";

export function hasKeys(value: object): boolean {
  const { length } = Object.keys(value);
  countSteps(length);
  return length > 0;
}

/** The empty text, 0 and false exist; an empty list doesn't. */
export function doesExist(value: unknown): boolean {
  if (value === undefined || value === null) return false;
  return !Array.isArray(value) || value.length > 0;
}

/** 0 and truth values count as empty. */
export function isEmpty(value: unknown): boolean {
  if (typeof value === "number") return value === 0;
  if (typeof value === "string") return value === "";
  if (typeof value !== "object" || value === null) return true;
  return !hasKeys(value);
}
