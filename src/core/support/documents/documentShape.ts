import { Log } from "../Log";
import { isRecord } from "./isRecord";

/**
 * What the readers of a document expect at a place. Documents are written by people: what fits is taken, what
 * doesn't is left out and logged, so that one wrong value never reaches a screen. Nothing there is nothing wrong.
 */
export type Shape<T> = (value: unknown, place: string) => T | undefined;

const isAbsent = (value: unknown): boolean => value === undefined || value === null;

function leaveOut(value: unknown, place: string): undefined {
  if (!isAbsent(value)) Log.error(`${place} is left out: ${Log.text(value).slice(0, 100)}`);
  return undefined;
}

/** A number is a text, too: people write `title: 2027` and `id: 7`. */
export const text: Shape<string> = (value, place) => {
  if (typeof value === "string") return value;
  return Number.isFinite(value) ? String(value) : leaveOut(value, place);
};

/** A text that can't be empty: whoever clears its field wants back what stands there without one. */
export const filledText: Shape<string> = (value, place) => text(value, place) || undefined;

export const number: Shape<number> = (value, place) => {
  const read = typeof value === "string" && value.trim() ? Number(value) : value;
  return Number.isFinite(read) ? (read as number) : leaveOut(value, place);
};

export const flag: Shape<boolean> = (value, place) =>
  typeof value === "boolean" ? value : leaveOut(value, place);

/** What only its reader can judge. */
export const anything: Shape<unknown> = (value) => value ?? undefined;

export const oneOf =
  <const T extends string>(...words: T[]): Shape<T> =>
  (value, place) =>
    words.find((word) => word === value) ?? leaveOut(value, place);

export const listOf =
  <T>(entry: Shape<T>): Shape<T[]> =>
  (value, place) =>
    Array.isArray(value)
      ? value
          .map((each, index) => entry(each, `${place}[${index}]`))
          .filter((each): each is NonNullable<typeof each> => !isAbsent(each))
      : leaveOut(value, place);

/** Keys are the author's own, and keep their order. */
export const mapOf =
  <T>(entry: Shape<T>): Shape<Record<string, T>> =>
  (value, place) =>
    isRecord(value)
      ? (Object.fromEntries(
          Object.entries(value)
            .map(([key, each]) => [key, entry(each, `${place}.${key}`)] as const)
            .filter(([, each]) => !isAbsent(each)),
        ) as Record<string, T>)
      : leaveOut(value, place);

/** A record that says nothing without that field. */
export const needing =
  <T extends object>(key: keyof T, shape: Shape<T>): Shape<T> =>
  (value, place) => {
    const read = shape(value, place);
    return read && isAbsent(read[key]) ? leaveOut(value, place) : read;
  };

/**
 * A record with the given fields; it keeps all others. `gates` are the fields that say for whom the record is: where
 * one can't be read, it is for nobody.
 */
export const record =
  <T extends object>(
    fields: { [Key in keyof T]-?: Shape<NonNullable<T[Key]>> },
    ...gates: (keyof T & string)[]
  ): Shape<T> =>
  (value, place) => {
    if (!isRecord(value)) return leaveOut(value, place);
    const read = { ...value };
    for (const [key, shape] of Object.entries<Shape<unknown>>(fields)) {
      if (!Object.hasOwn(value, key)) continue;
      const fitting = shape(value[key], `${place}.${key}`);
      if (!isAbsent(fitting)) read[key] = fitting;
      else if (isAbsent(value[key]) || !gates.includes(key as keyof T & string)) delete read[key];
      else return leaveOut(value, place);
    }
    return read as T;
  };
