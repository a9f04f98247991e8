import type { Dayjs } from "../../../core/support/dates/dates";
import PickerField from "../../../ui/forms/dates/PickerField";

type ClockPickerProps = {
  name: string;
  label?: string;
  title?: string;
  time: Dayjs;
  isLocked?: boolean;
  onPick: (time: Dayjs) => void;
};

/** A time of day that can be changed, not emptied: the box beside it says whether there is one. */
export default function ClockPicker({ time, isLocked, onPick, ...field }: ClockPickerProps) {
  return (
    <PickerField
      {...field}
      kind="time"
      value={time}
      disabled={isLocked}
      onPick={(picked) => picked && onPick(picked)}
    />
  );
}
