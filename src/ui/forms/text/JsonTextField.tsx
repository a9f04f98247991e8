import FieldInput from "../FieldInput";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import { useFollowedState } from "../useFollowedState";
import { asText } from "./asText";

/** JSON as plain text: half-written JSON is reported too, and an owner that can't take it does no harm here. */
export default function JsonTextField({
  field,
  label,
  value,
  change,
  disabled,
  className,
}: FieldWidgetProps) {
  const [text, setText] = useFollowedState(value, (stored) => asText(stored));
  return (
    <FieldInput
      multiline
      rows={5}
      label={label}
      value={text}
      disabled={disabled}
      className={className}
      slotProps={{
        htmlInput: { spellCheck: false, style: { fontFamily: "monospace", fontSize: "0.8125rem" } },
      }}
      onChange={(event) => {
        setText(event.target.value);
        try {
          change(field, event.target.value);
        } catch {}
      }}
    />
  );
}
