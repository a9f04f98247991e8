import type { Dayjs } from "../../../core/support/dates/dates";
import { minutesToMoment, momentToMinutes } from "../../../core/support/dates/minutesOfDay";
import TimeField from "../../../ui/forms/dates/TimeField";

type ClockPickerProps = {
  name: string;
  label?: string;
  title?: string;
  /** Without one nothing is shown, so that every time can be chosen. */
  time?: Dayjs;
  isLocked?: boolean;
  onPick: (time: Dayjs) => void;
};

/** A time of day that can be changed, not emptied: the box beside it says whether there is one. */
export default function ClockPicker({ time, isLocked, onPick, ...field }: ClockPickerProps) {
  return (
    <TimeField
      {...field}
      value={time && momentToMinutes(time)}
      disabled={isLocked}
      onPick={(minutes) => minutes !== undefined && onPick(minutesToMoment(minutes))}
    />
  );
}
