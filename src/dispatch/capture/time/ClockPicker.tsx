import { TimePicker } from "@mui/x-date-pickers/TimePicker";
import type { Dayjs } from "../../../core/support/dates";
import PickerFrame from "../../../ui/forms/dates/PickerFrame";
import { fieldSize } from "../../../ui/forms/FieldInput";

type ClockPickerProps = {
  name: string;
  label?: string;
  time: Dayjs;
  isLocked?: boolean;
  onPick: (time: Dayjs) => void;
};

export default function ClockPicker({ name, label, time, isLocked, onPick }: ClockPickerProps) {
  return (
    <PickerFrame>
      <TimePicker
        name={name}
        label={label}
        value={time}
        disabled={isLocked}
        // A time that is still being typed is none yet.
        onChange={(picked) => picked?.isValid() && onPick(picked)}
        slotProps={{
          textField: { fullWidth: true, size: fieldSize() },
        }}
      />
    </PickerFrame>
  );
}
