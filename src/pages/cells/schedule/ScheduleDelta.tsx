import { dayjs } from "../../../core/support/dates/dates";
import { type OpenSide, TimeRanges } from "../../../core/support/dates/TimeRanges";

type ScheduleDeltaProps = { value?: string; direction?: OpenSide; className?: string };

/** Hours and how long they are: "8:00-9:30 2 hours". */
export default function ScheduleDelta({ value, direction, className }: ScheduleDeltaProps) {
  if (!value) return null;
  const length = TimeRanges.rangeToNumber(value, direction);
  return (
    <span className={className}>
      {TimeRanges.range(value)}
      {length > 0 && <small className="schedule-length"> {dayjs.duration(length, "hours").humanize()}</small>}
    </span>
  );
}
