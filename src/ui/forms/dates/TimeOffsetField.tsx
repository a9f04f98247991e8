import { TimePicker } from "@mui/x-date-pickers/TimePicker";
import { type Dayjs, dayjs } from "../../../core/support/dates";
import { fieldSize } from "../FieldInput";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import { useFollowedState } from "../useFollowedState";
import PickerFrame from "./PickerFrame";

/** A time of day, stored as minutes after midnight. */
export default function TimeOffsetField({ field, label, value, change, className }: FieldWidgetProps) {
  const [time, setTime] = useFollowedState<unknown, Dayjs | null>(value, read);
  return (
    <PickerFrame>
      <TimePicker
        label={label}
        value={time}
        onChange={(next) => {
          setTime(next);
          if (next?.isValid()) change(field, next.hour() * 60 + next.minute());
        }}
        slotProps={{ textField: { id: field, fullWidth: true, size: fieldSize(), className } }}
      />
    </PickerFrame>
  );
}

/** Set by the clock, not by adding minutes: on two days of the year midnight is not that many minutes ago. */
function read(value: unknown): Dayjs {
  const minutes = Number(value) || 0;
  return dayjs()
    .startOf("day")
    .hour(Math.floor(minutes / 60))
    .minute(minutes % 60);
}
