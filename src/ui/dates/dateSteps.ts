import type { ManipulateType, OpUnitType } from "dayjs";
import { type Dayjs, dayjs, machineFormat } from "../../core/support/dates/dates";
import { LanguageDateFormats } from "../../core/support/dates/LanguageDateFormats";

export const isToday = (date: Dayjs): boolean => machineFormat(date) === machineFormat(dayjs());

/**
 * How date headers name a date. "week" is the month in which its week starts, "weekMonth" the one in which it
 * ends; anything else is a pattern.
 */
export function dateLabel(date: Dayjs, format?: string): string {
  const { formatForLang } = LanguageDateFormats;
  if (format === "week") return date.startOf("week").format(formatForLang("week"));
  if (format === "weekMonth") return date.endOf("week").format(formatForLang("week"));
  return date.format(format || formatForLang("day"));
}

/**
 * One step on or back. "jumpMonth" leads to the first day of the month beside; where weeks are shown, beside the month
 * in which the date's week ends, as `dateLabel` names it.
 */
export function stepDate(date: Dayjs, step: 1 | -1, duration = "d", alignDate?: string): Dayjs {
  if (duration === "jumpMonth") {
    const named = alignDate === "week" ? date.endOf("week") : date;
    return named.startOf("month").add(step, "month");
  }
  const next = date.add(step, duration as ManipulateType);
  return alignDate ? next.startOf(alignDate as OpUnitType) : next;
}
