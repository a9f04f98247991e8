import { type Dayjs, dayjs } from "../../core/support/dates/dates";
import { TimeRanges } from "../../core/support/dates/TimeRanges";
import { padNumber } from "../../core/support/numbers/digits";

/** Days of a week by hours: Sunday is day 0, half past nine is 9.5. */
export type WeekSelection = { startDay: number; endDay: number; startHour: number; endHour: number };

/** What is moved: one side of the window, or all of it. */
export type WindowEdge = "top" | "bottom" | "left" | "right" | "all";

const step = 0.5;
const lastDay = 6;
const dayEnd = 24;

const within = (value: number, least: number, most: number) => Math.max(Math.min(value, most), least);

/** Undefined for a text that can't be read. */
export function readWindow(timeExpression?: string | null): WeekSelection | undefined {
  const read = TimeRanges.timeExpressionParse(timeExpression);
  if (!read || Object.values(read).some(Number.isNaN)) return undefined;
  const { startDay, endDay, startTime, endTime } = read;
  return { startDay, endDay, startHour: startTime, endHour: endTime };
}

function clock(time: number): string {
  const minutes = Math.round(time * 60);
  return `${Math.trunc(minutes / 60)}:${padNumber(minutes % 60, 2)}`;
}

/** "Mon - Fri, 9:00 - 17:30" */
export function windowText({ startDay, endDay, startHour, endHour }: WeekSelection): string {
  const days = [...new Set([startDay, endDay])].map((day) => dayjs().day(day).format("ddd"));
  return `${days.join(" - ")}, ${clock(startHour)} - ${clock(endHour)}`;
}

/** The text by which booking knows the window, such as "1:9:00-5:17:30". */
export function windowExpression({ startDay, endDay, startHour, endHour }: WeekSelection): string {
  return `${startDay}:${clock(startHour)}-${endDay}:${clock(endHour)}`;
}

/** Where a window without hours begins. It is empty: nothing can be booked in hours that nobody drew. */
export function emptyWindow(now: Dayjs): WeekSelection {
  const earlier = Math.max(now.hour() + now.minute() / 60 - step, 0);
  const hour = Math.floor(earlier / step) * step;
  return { startDay: now.day(), endDay: now.day(), startHour: hour, endHour: hour };
}

/** The window after a move by whole days and half hours. It stays in the week, and keeps half an hour and a day. */
export function moveWindow(
  window: WeekSelection,
  edge: WindowEdge,
  { days = 0, hours = 0 }: { days?: number; hours?: number },
): WeekSelection {
  const { startDay, endDay, startHour, endHour } = window;
  const by = Math.round(hours / step) * step;
  switch (edge) {
    case "top":
      return { ...window, startHour: within(startHour + by, 0, endHour - step) };
    case "bottom":
      return { ...window, endHour: within(endHour + by, startHour + step, dayEnd) };
    case "left":
      return { ...window, startDay: within(startDay + days, 0, endDay) };
    case "right":
      return { ...window, endDay: within(endDay + days, startDay, lastDay) };
    case "all": {
      const shift = within(days, -startDay, lastDay - endDay);
      const delay = within(by, -startHour, dayEnd - endHour);
      return {
        startDay: startDay + shift,
        endDay: endDay + shift,
        startHour: startHour + delay,
        endHour: endHour + delay,
      };
    }
  }
}

/** The window between two points of the week, each in days and hours, with fractions. */
export function drawnWindow(
  from: { day: number; hour: number },
  to: { day: number; hour: number },
): WeekSelection {
  const cells = (one: number, other: number, size: number, most: number) => {
    const [least, greatest] = [Math.min(one, other), Math.max(one, other)];
    const first = within(Math.floor(least / size) * size, 0, most - size);
    return [first, within(Math.floor(greatest / size) * size, first, most - size)] as const;
  };
  const [startDay, endDay] = cells(from.day, to.day, 1, lastDay + 1);
  const [startHour, endHour] = cells(from.hour, to.hour, step, dayEnd);
  return { startDay, endDay, startHour, endHour: endHour + step };
}
