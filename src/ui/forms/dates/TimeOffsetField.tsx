import { minutesToMoment, momentToMinutes } from "../../../core/support/dates/minutesOfDay";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import PickerField from "./PickerField";

/** A time of day, stored as minutes after midnight. */
export default function TimeOffsetField(props: FieldWidgetProps) {
  const { field, label, value, change, disabled, className } = props;
  return (
    <PickerField
      kind="time"
      label={label}
      value={minutesToMoment(Number(value) || 0)}
      onPick={(time) => time && change(field, momentToMinutes(time))}
      disabled={disabled}
      className={className}
    />
  );
}
