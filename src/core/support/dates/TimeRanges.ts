import type { Dayjs } from "dayjs";
import { padNumber } from "../numbers/digits";
import { dayjs, machineFormat } from "./dates";
import { LanguageDateFormats } from "./LanguageDateFormats";
import { minutesToMoment } from "./minutesOfDay";

/** The side of the day that a single hour leaves open. */
export type OpenSide = "start" | "end";

interface TimeExpression {
  startDay: number;
  endDay: number;
  startTime: number;
  endTime: number;
}

/** An end before the start is on the next day. */
const lengthOf = (start: number, end: number) => (end < start ? end + 24 : end) - start;

/** Hour ranges in decimal hours ("8-12.5") and weekly time expressions ("1:08:00-5:17:30"). */
export const TimeRanges = {
  /** The start tells the half of the day only where the end's wouldn't do: "8:00-12:30pm", "1:00am-4:00pm". */
  range(range: string, prefix?: string): string | undefined {
    const hours = range.split("-", 3).map(Number);
    // A plan can also say "in the morning".
    if (hours.some(Number.isNaN)) return range;
    if (hours.length > 2) return undefined;
    const [start = 0, end = 0] = hours;
    const [isAfternoon, endsInAfternoon] = hours.map((hour) => hour % 24 >= 12);
    const isPlain = isAfternoon === endsInAfternoon || (start < end && start % 12 > end % 12);
    const times = hours.map((hour, position) => TimeRanges.decimalToTime(hour, isPlain ? position : 1));
    if (times.length === 2) return times.join("-");
    return prefix ? `${prefix} ${times[0]}` : times[0];
  },

  /** By how many hours the second range begins later, and by how many it is longer. */
  delta(range1?: string | null, range2?: string | null): [startShift: number, lengthChange: number] {
    const one = TimeRanges.rangeToPair(range1);
    const other = TimeRanges.rangeToPair(range2);
    if (one.length === 0 || other.length === 0) return [0, 0];
    return [other[0]! - one[0]!, TimeRanges.pairToLength(other) - TimeRanges.pairToLength(one)];
  },

  rangeToPair: (range?: string | null): number[] => (range ? range.split("-").map(Number) : []),

  decimalToTimeArray(hours: number): [hh: string, mm: string] {
    const [hour, minute] = TimeRanges.decimalToHourMinute(hours);
    return [padNumber(hour, 2), padNumber(minute, 2)];
  },

  pairToLength(pair?: readonly number[] | null, side?: OpenSide): number {
    const [start, end] = pair ?? [];
    if (start === undefined) return 0;
    if (end !== undefined) return lengthOf(start, end);
    if (side === "start") return start;
    return side === "end" ? 24 - start : 0;
  },

  rangeToNumber: (range?: string | null, side?: OpenSide): number =>
    TimeRanges.pairToLength(TimeRanges.rangeToPair(range), side),

  rangeToStartLen(range?: string | null, side?: OpenSide, dayLength = 24): [start: number, length: number] {
    const [start, end] = TimeRanges.rangeToPair(range);
    if (start === undefined) return [0, 0];
    if (end !== undefined) return [start, lengthOf(start, end)];
    if (side === "start") return [0, start];
    return side === "end" ? [start, dayLength - start] : [0, 0];
  },

  decimalToHourMinute(hours: number): [hour: number, minute: number] {
    const hour = Math.trunc(hours);
    return [hour, (hours - hour) * 60];
  },

  /** At position 0 without the half of the day, which the end of the range tells. */
  decimalToTime(hours: number, position: number): string {
    const time = minutesToMoment(Math.round(60 * hours));
    return time.format(LanguageDateFormats.formatForLang(position === 0 ? "shortHour" : "standardHour"));
  },

  timeToDecimal(time: string): number | undefined {
    const parts = time.split(":").map(Number);
    return parts.length === 2 ? parts[0]! + parts[1]! / 60 : undefined;
  },

  timeExpressionParse(expression?: string | null): TimeExpression | undefined {
    const sides = (expression ?? "").split("-").map((side) => side.split(":").map(Number));
    if (sides.length !== 2 || sides.some((side) => side.length !== 3)) return undefined;
    const [[startDay, startHour, startMinute], [endDay, endHour, endMinute]] = sides as [number[], number[]];
    return {
      startDay: startDay!,
      endDay: endDay!,
      startTime: startHour! + startMinute! / 60,
      endTime: endHour! + endMinute! / 60,
    };
  },

  dateFormat: (date: Dayjs | Date): string => machineFormat(date),

  /** Now, or with "10minute" the next whole ten minutes. */
  next(kind?: string): Dayjs {
    const now = dayjs();
    return kind === "10minute" ? now.minute(10 * (Math.floor(now.minute() / 10) + 1)).second(0) : now;
  },
};
