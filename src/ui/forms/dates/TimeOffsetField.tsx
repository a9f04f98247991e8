import { TimePicker } from "@mui/x-date-pickers/TimePicker";
import type { Dayjs } from "../../../core/support/dates";
import { minutesToMoment, momentToMinutes } from "../../../core/support/minutesOfDay";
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
          if (next?.isValid()) change(field, momentToMinutes(next));
        }}
        slotProps={{
          textField: { id: field, fullWidth: true, size: fieldSize(), className },
          popper: { "aria-labelledby": `${field}-label` },
        }}
      />
    </PickerFrame>
  );
}

const read = (value: unknown) => minutesToMoment(Number(value) || 0);
