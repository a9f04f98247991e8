import FieldInput from "../FieldInput";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import { asText } from "./asText";

export default function EmailField(props: FieldWidgetProps) {
  return (
    <FieldInput
      type="email"
      autoComplete="email"
      label={props.label}
      value={asText(props.value)}
      disabled={props.disabled}
      className={props.className}
      onChange={(event) => props.change(props.field, event.target.value)}
    />
  );
}
