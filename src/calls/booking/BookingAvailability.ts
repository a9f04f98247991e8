import { type Dayjs, dayjs } from "../../core/support/dates";
import { TimeRanges } from "../../core/support/TimeRanges";

/** A weekly window in which appointments can begin. */
export type Availability = {
  timeExpression?: string | null;
  periodStart?: string | null;
  periodEnd?: string | null;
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
    return blackoutMask.flatMap(({ timeExpression, periodStart, periodEnd }) => {
      const window = TimeRanges.timeExpressionParse(timeExpression);
      if (!window || !isInPeriod(midnight, periodStart, periodEnd)) return [];
      const weekday = midnight.day();
      if (weekday < window.startDay || weekday > window.endDay) return [];
      return [{ start: window.startTime, end: window.endTime }];
    });
  },

  /** Whether the day can't be chosen, and what its cell says about it. */
  isBlackoutDate(options: BookingOptions | undefined, day: Dayjs): [isBlackedOut: boolean, text?: string] {
    if (!options) return [false];
    const isClosed = BookingAvailability.getAvailableTimeSpans(options, day).length === 0;
    const isPast = Boolean(options.disablePast) && day.isBefore(dayjs(), "day");
    return [isClosed || isPast, isClosed ? options.display : undefined];
  },

  /** The hours at which an appointment of the day can begin. */
  slotsOf(options: BookingOptions, day: Dayjs): number[] {
    const slots = BookingAvailability.getAvailableTimeSpans(options, day).flatMap(({ start, end }) => {
      const count = Math.max(0, Math.ceil((end - (start || 0)) / slotLength));
      return Array.from({ length: count }, (_, index) => (start || 0) + index * slotLength);
    });
    return [...new Set(slots)].sort((one, other) => one - other);
  },
};

/** A window that never began doesn't end either. */
function isInPeriod(day: Dayjs, start?: string | null, end?: string | null): boolean {
  if (!start) return true;
  return !day.isBefore(dayjs(start)) && !(end && day.isAfter(dayjs(end)));
}
