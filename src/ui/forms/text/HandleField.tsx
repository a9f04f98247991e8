import FieldInput from "../FieldInput";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import { onceComposed } from "../onceComposed";
import { asText } from "./asText";

/** A handle appears in queries and addresses, so only characters that are safe there can be typed. */
export default function HandleField(props: FieldWidgetProps) {
  const { field, label, value, config, change, disabled, className } = props;
  return (
    <FieldInput
      label={label}
      value={asText(value)}
      disabled={disabled}
      className={className}
      helperText={config?.help}
      slotProps={{ htmlInput: { spellCheck: false, autoCapitalize: "none" } }}
      {...onceComposed(
        (typed) => typed.replace(/[^A-Za-z0-9_-]+/g, ""),
        (text) => change(field, text),
      )}
    />
  );
}
