import { type Dayjs, dayjs, machineFormat } from "../../core/support/dates";
import { TimeRanges } from "../../core/support/TimeRanges";

/** A weekly window in which appointments can begin. */
export type Availability = {
  timeExpression?: string | null;
  periodStart?: string | null;
  periodEnd?: string | null;
  /** Where its hours count; on the reader's clock unless given. */
  timezone?: string | null;
};

export type BookingOptions = {
  blackoutMask: readonly Availability[];
  disablePast?: boolean;
  /** What stands on a day without any window. */
  display?: string;
};

/** In decimal hours of the day: 9.5 is half past nine. */
export type TimeSpan = { start: number; end: number };

const slotLength = 0.5;

export const BookingAvailability = {
  getAvailableTimeSpans({ blackoutMask }: BookingOptions, day: Dayjs): TimeSpan[] {
    const midnight = day.startOf("day");
    return blackoutMask.flatMap((availability) => {
      const { timezone } = availability;
      if (!isOtherZone(timezone)) return spanOf(availability, midnight) ?? [];
      // What is open there on the day before or after can still be today here.
      return [-1, 0, 1].flatMap((shift) => {
        const date = midnight.add(shift, "day");
        const span = spanOf(availability, date);
        if (!span) return [];
        const start = hourHere(midnight, date, span.start, timezone);
        const end = hourHere(midnight, date, span.end, timezone);
        return start < end ? { start, end } : [];
      });
    });
  },

  /** Whether the day can't be chosen, and what its cell says about it. */
  isBlackoutDate(options: BookingOptions | undefined, day: Dayjs): [isBlackedOut: boolean, text?: string] {
    if (!options) return [false];
    const isClosed = BookingAvailability.getAvailableTimeSpans(options, day).length === 0;
    return [isClosed || isOver(options, day), isClosed ? options.display : undefined];
  },

  /** The hours at which an appointment of the day can begin. */
  slotsOf(options: BookingOptions, day: Dayjs): number[] {
    if (isOver(options, day)) return [];
    const slots = BookingAvailability.getAvailableTimeSpans(options, day).flatMap(({ start, end }) => {
      const count = Math.max(0, Math.ceil((end - (start || 0)) / slotLength));
      return Array.from({ length: count }, (_, index) => (start || 0) + index * slotLength);
    });
    return [...new Set(slots)].filter(isOnClock(day)).sort((one, other) => one - other);
  },
};

const isOver = ({ disablePast }: BookingOptions, day: Dayjs): boolean =>
  Boolean(disablePast) && day.isBefore(dayjs(), "day");

/** When summer time begins, the clocks skip an hour. */
const isOnClock = (day: Dayjs) => (slot: number) =>
  day.startOf("day").hour(Math.floor(slot)).hour() === Math.floor(slot);

function spanOf(availability: Availability, day: Dayjs): TimeSpan | undefined {
  const { timeExpression, periodStart, periodEnd } = availability;
  const window = TimeRanges.timeExpressionParse(timeExpression);
  if (!window || !isInPeriod(day, periodStart, periodEnd)) return undefined;
  const weekday = day.day();
  if (weekday < window.startDay || weekday > window.endDay) return undefined;
  return { start: window.startTime, end: window.endTime };
}

function isOtherZone(timezone: string | null | undefined): timezone is string {
  if (!timezone || timezone === dayjs.tz.guess()) return false;
  try {
    return Boolean(new Intl.DateTimeFormat("en", { timeZone: timezone }));
  } catch {
    return false;
  }
}

/** The hour of `today` on the reader's clock when it is `hour` on `date` elsewhere; 0 before that day, 24 after it. */
function hourHere(today: Dayjs, date: Dayjs, hour: number, timezone: string): number {
  const clock = new Date(Date.parse(`${machineFormat(date)}T00:00Z`) + hour * 3_600_000);
  const moment = dayjs(dayjs.tz(clock.toISOString().slice(0, 16), timezone).valueOf());
  if (moment.isBefore(today, "day")) return 0;
  return moment.isAfter(today, "day") ? 24 : moment.hour() + moment.minute() / 60;
}

/** A window that never began doesn't end either. */
function isInPeriod(day: Dayjs, start?: string | null, end?: string | null): boolean {
  if (!start) return true;
  return !day.isBefore(dayjs(start)) && !(end && day.isAfter(dayjs(end)));
}
