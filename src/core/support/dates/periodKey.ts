import { type Dayjs, dayjs } from "./dates";

/** By language, pattern and day: each day of a program's weeks is compared with all their entries. */
const known = new Map<string, string>();

/**
 * The period that a date falls into, as patterns of org documents name it: "YYYY-MM" or "GGGG-MM" for months. People
 * write "YYYY-WW" for weeks, but a week belongs to one year also at its turn, and a month to that of the calendar.
 */
export function periodKey(date: Dayjs | Date | string | number, pattern: string): string {
  // A time is on another day elsewhere.
  if (typeof date !== "string" || date.length > "2026-12-31".length) return formatted(date, pattern);
  const question = `${dayjs.locale()} ${pattern} ${date}`;
  const key = known.get(question) ?? formatted(date, pattern);
  known.set(question, key);
  return key;
}

function formatted(date: Dayjs | Date | string | number, pattern: string): string {
  const tokens = pattern.replace(/\[[^\]]*]|M/g, "");
  if (!/w/i.test(tokens)) return dayjs(date).format(pattern.replaceAll("GGGG", "YYYY"));
  const isWeekly = !/[dehmsx]/i.test(tokens);
  const year = tokens.includes("WW") ? "GGGG" : "gggg";
  return dayjs(date).format(isWeekly ? pattern.replaceAll("YYYY", year) : pattern);
}
