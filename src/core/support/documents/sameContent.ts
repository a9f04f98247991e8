import { isRecord } from "./isRecord";

const isNothing = (value: unknown) => value === undefined || value === null;

/** Whether two documents say the same. Servers leave away what is null, and keep the order of names in some. */
export function sameContent(one: unknown, other: unknown): boolean {
  if (one === other || (isNothing(one) && isNothing(other))) return true;
  if (Array.isArray(one) && Array.isArray(other)) {
    return one.length === other.length && one.every((part, index) => sameContent(part, other[index]));
  }
  if (!isRecord(one) || !isRecord(other)) return false;
  return (
    Object.keys(one).every((name) => sameContent(one[name], other[name])) &&
    Object.keys(other).every((name) => Object.hasOwn(one, name) || isNothing(other[name]))
  );
}

/** The same, also in the order of names, in which the questions of a form and the entries of a list stand. */
export const sameOrderedContent = (one: unknown, other: unknown): boolean =>
  one === other || orderedText(one) === orderedText(other);

const orderedText = (value: unknown) => JSON.stringify(value, (_name, part) => part ?? undefined);

/** Documents are never changed in place, and each part is asked for with all that are around it. */
const texts = new WeakMap<object, string>();

/** One text for all documents that say the same. */
export function contentText(value: unknown): string {
  if (typeof value !== "object" || value === null) return JSON.stringify(value ?? null);
  const text = texts.get(value) ?? write(value);
  texts.set(value, text);
  return text;
}

function write(document: object): string {
  if (Array.isArray(document)) return `[${document.map(contentText).join()}]`;
  const parts = Object.entries(document).filter(([, part]) => !isNothing(part));
  return `{${parts
    .map(([name, part]) => `${JSON.stringify(name)}:${contentText(part)}`)
    .sort()
    .join()}}`;
}
