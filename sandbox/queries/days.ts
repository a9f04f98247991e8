import type { QueryText } from "./QueryText";

/** Whole days, both ends included; an end that is missing is open. */
export type DayRange = { first?: string; last?: string };

type Unit = "day" | "week" | "month" | "year";
type Point = { days: Required<DayRange> } | { offset: number; unit: Unit | undefined };

const monthNames = ["jan", "feb", "mar", "apr", "may", "jun", "jul", "aug", "sep", "oct", "nov", "dec"];

export function dayIn(timezone: string, moment = new Date()): string {
  try {
    return new Intl.DateTimeFormat("en-CA", { timeZone: timezone }).format(moment);
  } catch {
    return moment.toISOString().slice(0, 10);
  }
}

/** The day that it is on this machine, and so in the browser that somebody tries the demo with. */
export const dayHere = (): string => new Intl.DateTimeFormat("en-CA").format();

export function shiftDay(day: string, amount: number, unit: Unit): string {
  const date = new Date(`${day}T00:00:00Z`);
  if (unit === "day" || unit === "week") {
    date.setUTCDate(date.getUTCDate() + amount * (unit === "week" ? 7 : 1));
  } else {
    const dayOfMonth = date.getUTCDate();
    date.setUTCDate(1);
    date.setUTCMonth(date.getUTCMonth() + amount * (unit === "year" ? 12 : 1));
    const lastOfMonth = new Date(Date.UTC(date.getUTCFullYear(), date.getUTCMonth() + 1, 0)).getUTCDate();
    date.setUTCDate(Math.min(dayOfMonth, lastOfMonth));
  }
  return date.toISOString().slice(0, 10);
}

function readUnit(text: QueryText): Unit | undefined {
  const unit = text.takeOneOf("day", "week", "isoWeek", "month", "year");
  return unit === "isoWeek" ? "week" : unit;
}

function readPoint(text: QueryText, today: string): Point | undefined {
  if (text.take("today")) return { days: { first: today, last: today } };
  const date = text.match(/\s*(\d{4}-\d{2}-\d{2})(?![\w-])/y)?.[1];
  if (date) return { days: { first: date, last: date } };
  const month = text.match(/\s*(\d{4})-(\d{2}|[a-z]{3,9})(?![\w-])/iy);
  if (month) {
    const named = monthNames.indexOf(month[2]!.slice(0, 3).toLowerCase()) + 1;
    const number = named || Number(month[2]);
    if (!(number >= 1 && number <= 12)) return text.fail();
    const first = `${month[1]}-${String(number).padStart(2, "0")}-01`;
    return { days: { first, last: shiftDay(shiftDay(first, 1, "month"), -1, "day") } };
  }
  const offset = text.match(/\s*([+-])\s*(\d+)/y);
  if (!offset) return undefined;
  return { offset: Number(`${offset[1]}${offset[2]}`), unit: readUnit(text) };
}

/** The range that comes next, or nothing when none does. */
export function readRange(text: QueryText, today: string): DayRange | undefined {
  const isAnnounced = text.take("from");
  if (text.take("all time")) return {};
  if (text.take("past")) return { last: today };
  if (text.take("future")) return { first: today };
  const start = readPoint(text, today);
  if (!start) return isAnnounced ? text.fail() : undefined;

  const end = text.take("to") ? (readPoint(text, today) ?? text.fail()) : undefined;
  const endUnit = end && "offset" in end ? end.unit : undefined;
  const from =
    "days" in start
      ? start.days
      : { first: shiftDay(today, start.offset, start.unit ?? endUnit ?? "day"), last: "" };
  if (!end) {
    if (!text.take("as")) return { first: from.first, last: from.last || from.first };
    const unit = readUnit(text) ?? text.fail();
    return { first: from.first, last: shiftDay(shiftDay(from.first, 1, unit), -1, "day") };
  }
  // An offset counts from the date before it, and from today behind another offset.
  const base = "days" in start ? from.first : today;
  const startUnit = "offset" in start ? start.unit : undefined;
  const until = "days" in end ? end.days.last : shiftDay(base, end.offset, end.unit ?? startUnit ?? "day");
  return from.first <= until ? { first: from.first, last: until } : { first: until, last: from.first };
}
