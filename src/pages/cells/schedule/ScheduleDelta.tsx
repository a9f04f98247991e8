/*
 * Writes a range of hours and its length, or nothing without a value.
 */
import { type OpenSide, TimeRanges } from "../../../core/support/dates/TimeRanges";
import DurationText from "../../../dispatch/display/DurationText";

type ScheduleDeltaProps = { value?: string; direction?: OpenSide; className?: string };

/** Hours and how long they are: "8:00-9:30am 1 hour 30 minutes". */
export default function ScheduleDelta({ value, direction, className }: ScheduleDeltaProps) {
  if (!value) return null;
  // Decimal hours are inexact, so minutes are rounded before they become seconds: 8.50000-10.08333
  // is 94.9998 minutes and counts as 95. A length of zero leaves only the hours.
  const minutes = Math.round(60 * TimeRanges.rangeToNumber(value, direction));
  return (
    <span className={className}>
      {TimeRanges.range(value)}{" "}
      {minutes > 0 && (
        <small className="schedule-length">
          <DurationText seconds={60 * minutes} unitDisplay="long" />
        </small>
      )}
    </span>
  );
}
