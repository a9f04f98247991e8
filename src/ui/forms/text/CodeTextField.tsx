import FieldInput from "../FieldInput";
import type { FieldWidgetProps } from "../FieldWidgetProps";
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
  return (
    <FieldInput
      multiline
      rows={4}
      label={label}
      value={Array.isArray(value) ? value.join(" ") : asText(value)}
      disabled={disabled}
      className={className}
      helperText={config?.help}
      slotProps={{
        htmlInput: {
          spellCheck: false,
          autoCapitalize: "off",
          autoCorrect: "off",
          style: { fontFamily: "monospace" },
        },
      }}
      onChange={(event) => change(field, event.target.value)}
    />
  );
}
