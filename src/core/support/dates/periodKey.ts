import { type Dayjs, dayjs } from "./dates";

/**
 * The period that a date falls into, as patterns of org documents name it: "YYYY-MM" or "GGGG-MM" for months. People
 * write "YYYY-WW" for weeks, but a week belongs to one year also at its turn, and a month to that of the calendar.
 */
export function periodKey(date: Dayjs | Date | string | number, pattern: string): string {
  const tokens = pattern.replace(/\[[^\]]*]|M/g, "");
  if (!/w/i.test(tokens)) return dayjs(date).format(pattern.replaceAll("GGGG", "YYYY"));
  const isWeekly = !/[dehmsx]/i.test(tokens);
  const year = tokens.includes("WW") ? "GGGG" : "gggg";
  return dayjs(date).format(isWeekly ? pattern.replaceAll("YYYY", year) : pattern);
}
