import FieldInput from "../FieldInput";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import { asText } from "./asText";
import { isFitting, numberHelp } from "./numberHelp";
import { useTypedNumber } from "./useTypedNumber";

/** Reports what is typed once it is a number that fits. */
export default function NumericField(props: FieldWidgetProps) {
  const { field, label, value, config = {}, change, disabled, className } = props;
  const [text, type] = useTypedNumber(asText(value || 0), (settled) => {
    if (isFitting(settled, { isCount: config.isCount })) change(field, Number(settled));
  });
  const { error, helperText = config.help } = numberHelp(text, { isCount: config.isCount });
  return (
    <FieldInput
      label={label}
      value={text}
      disabled={disabled}
      className={className}
      error={error}
      helperText={helperText}
      slotProps={{ htmlInput: { inputMode: config.isCount ? "numeric" : "decimal" } }}
      // Typing replaces a 0 that nobody entered: beside it, 81 would become 810.
      onClick={({ target }) => {
        if (text === "0" && target instanceof HTMLInputElement) target.select();
      }}
      onChange={(event) => type(event.target.value)}
    />
  );
}
