import { momentIn } from "../../core/support/dates/clocksElsewhere";
import { type Dayjs, dayjs } from "../../core/support/dates/dates";
import { TimeRanges } from "../../core/support/dates/TimeRanges";
import { periodBound } from "./periodBound";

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
type TimeSpan = { start: number; end: number };

/** From one moment to another. */
type Opening = { start: Dayjs; end: Dayjs };

const slotLength = 30 * 60_000;

export const BookingAvailability = {
  getAvailableTimeSpans(options: BookingOptions, day: Dayjs): TimeSpan[] {
    return openingsOf(options, day)
      .filter(({ start, end }) => !start.isAfter(day, "day") && end.isAfter(day.startOf("day")))
      .map(({ start, end }) => ({
        start: start.isBefore(day, "day") ? 0 : hourOf(start),
        end: end.isAfter(day, "day") ? 24 : hourOf(end),
      }));
  },

  /** Whether the day can't be chosen, and what its cell says about it. */
  isBlackoutDate(options: BookingOptions | undefined, day: Dayjs): [isBlackedOut: boolean, text?: string] {
    if (!options) return [false];
    const isClosed = BookingAvailability.getAvailableTimeSpans(options, day).length === 0;
    return [isClosed || isOver(options, day), isClosed ? options.display : undefined];
  },

  /** The hours at which an appointment of the day can begin. Whether one is still free, the server says. */
  slotsOf(options: BookingOptions, day: Dayjs): number[] {
    const slots = openingsOf(options, day)
      .flatMap(({ start, end }) => {
        const count = Math.max(0, Math.ceil(end.diff(start) / slotLength));
        return Array.from({ length: count }, (_, index) => start.add(index * slotLength, "millisecond"));
      })
      // When summer time ends, an hour comes twice, and its name means the first of them.
      .filter((slot) => slot.isSame(momentIn(undefined, day, hourOf(slot))))
      .filter((slot) => !options.disablePast || slot.add(slotLength, "millisecond").isAfter(dayjs()));
    return [...new Set(slots.map(hourOf))].sort((one, other) => one - other);
  },
};

const isOver = ({ disablePast }: BookingOptions, day: Dayjs): boolean =>
  Boolean(disablePast) && day.isBefore(dayjs(), "day");

const hourOf = (moment: Dayjs): number => moment.hour() + moment.minute() / 60;

/** What is open on a day, and on those beside it: elsewhere, they can still be this day here. */
function openingsOf({ blackoutMask }: BookingOptions, day: Dayjs): Opening[] {
  return blackoutMask.flatMap((availability) => {
    const { timeExpression, timezone } = availability;
    const window = TimeRanges.timeExpressionParse(timeExpression);
    if (!window || Number.isNaN(window.startDay + window.endDay + window.endTime)) return [];
    return [-1, 0, 1].flatMap((shift) => {
      const date = day.startOf("day").add(shift, "day");
      const weekday = date.day();
      if (weekday < window.startDay || weekday > window.endDay) return [];
      if (!isInPeriod(momentIn(timezone, date), availability)) return [];
      return {
        start: momentIn(timezone, date, window.startTime || 0),
        end: momentIn(timezone, date, window.endTime),
      };
    });
  });
}

function isInPeriod(midnight: Dayjs, { periodStart, periodEnd, timezone }: Availability): boolean {
  // A window that never began doesn't end either.
  if (!periodStart) return true;
  if (midnight.isBefore(periodBound(timezone, periodStart))) return false;
  return !(periodEnd && midnight.isAfter(periodBound(timezone, periodEnd)));
}
