import { type Dayjs, dayjs } from "./dates";

/**
 * The period that a date falls into, as patterns of org documents name it: "YYYY-MM" for months. People write
 * "YYYY-WW" for weeks, but a week belongs to one year also at its turn.
 */
export function periodKey(date: Dayjs | Date | string | number, pattern: string): string {
  const tokens = pattern.replace(/\[[^\]]*]|M/g, "");
  const isWeekly = /w/i.test(tokens) && !/[dehmsx]/i.test(tokens);
  const year = tokens.includes("WW") ? "GGGG" : "gggg";
  return dayjs(date).format(isWeekly ? pattern.replaceAll("YYYY", year) : pattern);
}
