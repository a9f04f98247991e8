import type { FieldWidgetProps } from "../FieldWidgetProps";
import TimeField from "./TimeField";

/** A time of day, stored as minutes after midnight. Forms take a missing one for midnight. */
export default function TimeOffsetField(props: FieldWidgetProps) {
  const { field, label, value, change, disabled, className } = props;
  return (
    <TimeField
      label={label}
      value={Number(value) || 0}
      onPick={(minutes) => minutes !== undefined && change(field, minutes)}
      disabled={disabled}
      className={className}
    />
  );
}
