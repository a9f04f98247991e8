import { isMissing } from "../../../core/support/documents/isMissing";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import TimeField from "./TimeField";

/** A time of day, stored as minutes after midnight. */
export default function TimeOffsetField(props: FieldWidgetProps) {
  const { field, label, value, change, disabled, className } = props;
  return (
    <TimeField
      label={label}
      // Without one nothing is shown, so that midnight can be chosen.
      value={isMissing(value) ? undefined : Number(value) || 0}
      onPick={(minutes) => minutes !== undefined && change(field, minutes)}
      disabled={disabled}
      className={className}
    />
  );
}
