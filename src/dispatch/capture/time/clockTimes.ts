import { type Dayjs, dayjs } from "../../../core/support/dates/dates";
import { minutesToMoment } from "../../../core/support/dates/minutesOfDay";
import { TimeRanges } from "../../../core/support/dates/TimeRanges";

// Times of day are stored as decimal hours: 9.5 is half past nine. Two forms of the same time occur, 9.50000 and 9.5.

export function toClockTime(hours: number): Dayjs {
  return minutesToMoment(Math.round(60 * hours));
}

export function fromClockTime(time: Dayjs): string {
  const fraction = Math.round((time.minute() / 60) * 100_000);
  return `${time.hour()}.${String(fraction).padStart(5, "0")}`;
}

export function toPair(text: string): [start: Dayjs, end: Dayjs] | undefined {
  const hours = text.split("-").map(Number);
  if (hours.length !== 2 || hours.some(Number.isNaN)) return undefined;
  return [toClockTime(hours[0]!), toClockTime(hours[1]!)];
}

export function fromPair(start: Dayjs, end: Dayjs): string {
  return `${fromClockTime(start)}-${fromClockTime(end)}`;
}

/** The range after its start was moved. An end that the start passes makes way, unless the range lasts over midnight. */
export function withStart([start, end]: [start: Dayjs, end: Dayjs], next: Dayjs): string {
  const keepsEnd = end.isBefore(start) || end.isAfter(next);
  return fromPair(next, keepsEnd ? end : next.add(30, "minute"));
}

export function nextFullHour(): Dayjs {
  return dayjs().add(1, "hour").startOf("hour");
}

/** From the next full hour to the hour after it. */
export function nextHourRange(): string {
  const start = nextFullHour();
  return fromPair(start, start.add(1, "hour"));
}

/** A schema's range: decimal hours, or "now" and its length in minutes ("now +60"). Nothing for what is no time. */
export function rangeOf(given: unknown): string | undefined {
  const text = String(given);
  if (!text.startsWith("now")) return text.split("-").every(isHour) ? text : undefined;
  const start = TimeRanges.next("10minute");
  const minutes = Number.parseInt(text.slice(3).replaceAll(" ", ""), 10);
  return fromPair(start, start.add(Number.isNaN(minutes) ? 30 : minutes, "minute"));
}

/** A schema's time of day: decimal hours, or "current". */
export function hoursOf(given: unknown): string | undefined {
  if (given === "current") return fromClockTime(dayjs());
  return isHour(String(given)) ? fromClockTime(toClockTime(Number(given))) : undefined;
}

function isHour(text: string): boolean {
  return text.trim() !== "" && Number.isFinite(Number(text));
}
