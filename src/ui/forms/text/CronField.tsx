import FieldInput from "../FieldInput";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import { asText } from "./asText";
import { describeCron } from "./describeCron";

/** A schedule as text, with what it means in words below. */
export default function CronField({ field, label, value, change, disabled, className }: FieldWidgetProps) {
  const text = asText(value);
  const meaning = text && describeCron(text);
  return (
    <FieldInput
      label={label}
      value={text}
      onChange={({ target }) => change(field, target.value)}
      disabled={disabled}
      className={className}
      error={meaning === undefined}
      helperText={meaning}
    />
  );
}
