import { type Dayjs, machineFormat } from "../../core/support/dates/dates";
import { grouped } from "../../core/support/documents/grouped";
import { byTimeOfDay } from "../../dispatch/record/byTimeOfDay";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import { localDay } from "../../dispatch/record/localDay";

const weeksShown = 5;
const daysPerWeek = 7;

export type MonthDay = {
  date: Dayjs;
  /** "YYYY-MM-DD", by which dispatches find their day. */
  key: string;
  /** The day of the month; on the first the month's name. */
  label: string;
};

function buildDay(date: Dayjs): MonthDay {
  return { date, key: machineFormat(date), label: date.format(date.date() === 1 ? "MMM" : "D") };
}

/** Counted by the calendar: a day may have 23 or 25 hours. */
export function buildWeek(start: Dayjs): MonthDay[] {
  return Array.from({ length: daysPerWeek }, (_, index) => buildDay(start.add(index, "day")));
}

/** The five weeks from that of `date` on. */
export function buildWeeks(date: Dayjs): MonthDay[][] {
  const start = date.startOf("week");
  return Array.from({ length: weeksShown }, (_, index) => buildWeek(start.add(index * daysPerWeek, "day")));
}

export const groupByDay = (dispatches: readonly Dispatch[]) =>
  grouped(dispatches.toSorted(byTimeOfDay), localDay);
