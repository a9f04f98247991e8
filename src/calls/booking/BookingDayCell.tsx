import type { Dispatch } from "../../dispatch/record/Dispatch";
import DispatchMiniList from "../../streams/calendar/DispatchMiniList";
import type { MonthDay } from "../../streams/calendar/monthDays";
import { isToday } from "../../ui/dates/dateSteps";
import { classNames } from "../../ui/layout/classNames";
import { BookingAvailability, type BookingOptions } from "./BookingAvailability";

type BookingDayCellProps = {
  day: MonthDay;
  /** The day belongs to the month beside. */
  isOff: boolean;
  /** The days are as narrow as a phone's. */
  isNarrow: boolean;
  options: BookingOptions;
  dispatches?: readonly Dispatch[];
  onSelect: (day: MonthDay) => void;
};

const mostLines = 6;

/** One day of the booking's month. */
export default function BookingDayCell(props: BookingDayCellProps) {
  const { day, isOff, isNarrow, options, dispatches, onSelect } = props;
  const isRestricted = options.blackoutMask.length > 0;
  const [isBlackedOut, text] = isRestricted ? BookingAvailability.isBlackoutDate(options, day.date) : [false];
  return (
    <td className={classNames("month-cell", isOff && "off", isBlackedOut && "booking-closed")}>
      <button
        type="button"
        className="plain-button month-day"
        disabled={isBlackedOut}
        onClick={() => onSelect(day)}
      >
        <span className="visually-hidden">{day.date.format("dddd, LL")}</span>
        <span aria-hidden className={isToday(day.date) ? "today date" : "date"}>
          {day.label}
        </span>
        {text && <small className="booking-off">{text}</small>}
        <DispatchMiniList
          ls={dispatches}
          limit={mostLines}
          entryClass={isNarrow ? "mini-boxed" : undefined}
        />
      </button>
    </td>
  );
}
