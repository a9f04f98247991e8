import { FormattedMessage } from "react-intl";
import { isMeaningful } from "../../../expressions/conditions/isMeaningful";
import FieldInput from "../FieldInput";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import { asTyped, mistypedCondition } from "../FormTextField";
import { asText } from "./asText";

export default function CodeTextField({
  field,
  label,
  value,
  change,
  disabled,
  className,
  config,
}: FieldWidgetProps) {
  const text = Array.isArray(value) ? value.join(" ") : asText(value);
  const isMistyped = config?.isCondition && text && !isMeaningful(text);
  return (
    <FieldInput
      multiline
      rows={4}
      label={label}
      value={text}
      fault={isMistyped && <FormattedMessage {...mistypedCondition} />}
      disabled={disabled}
      className={className}
      helperText={config?.help}
      slotProps={{ htmlInput: { ...asTyped, style: { fontFamily: "monospace" } } }}
      onChange={(event) => change(field, event.target.value)}
    />
  );
}
