import type { OpUnitType } from "dayjs";
import { type Dayjs, dayjs, machineFormat } from "../../core/support/dates/dates";
import { addDuration } from "../../core/support/dates/durations";

export type SpanDay = {
  /** Whether it is the chosen day. */
  active: boolean;
  date: Dayjs;
  /** The day in the span's format; statuses and dispatches are matched by it. */
  label: string;
};

export type DaySpan = {
  days: SpanDay[];
  start: Dayjs;
  /** The first instant after the span. */
  end: Dayjs;
};

export type SpanSettings = {
  /** The unit at whose start the span begins, as "week" or "isoWeek". */
  align?: string;
  /** ISO 8601 durations of the span and of one step. */
  length?: string;
  period?: string;
  format?: string;
};

/** The days around a date, counted by the calendar: a day may have 23 or 25 hours. */
export function daySpan(date: Dayjs, settings: SpanSettings): DaySpan {
  const { align = "week", length = "P1W", period = "P1D", format } = settings;
  const start = date.startOf(align as OpUnitType);
  const limit = step(start, length, "P1W");
  const days: SpanDay[] = [];
  let day = start;
  do {
    days.push({ active: day.isSame(date, "day"), date: day, label: machineFormat(day, format) });
    day = step(start, period, "P1D", days.length);
  } while (day.isBefore(limit));
  return { days, start, end: day };
}

/** Durations come from org documents; one that leads nowhere counts as the standard one. */
function step(date: Dayjs, duration: string, standard: string, times = 1): Dayjs {
  const next = addDuration(date, duration, times);
  return next.isAfter(date) ? next : addDuration(date, standard, times);
}

export const isFuture = (date: Dayjs): boolean => date.isAfter(dayjs(), "day");
