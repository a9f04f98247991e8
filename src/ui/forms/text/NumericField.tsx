import { typeableNumber } from "../../../core/support/numbers/numbers";
import FieldInput from "../FieldInput";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import { asText } from "./asText";
import { isFitting, numberHelp } from "./numberHelp";
import { useTypedNumber } from "./useTypedNumber";

/** Reports what is typed once it is a number that fits. */
export default function NumericField(props: FieldWidgetProps) {
  const { field, label, value, config = {}, change, disabled, className } = props;
  const stored = asText(value || 0);
  const rule = { isCount: config.isCount, isWhole: config.isWhole };
  const [text, type] = useTypedNumber(stored, (settled) => {
    if (isFitting(settled, rule)) change(field, Number(settled));
  });
  const { error, helperText = config.help } = numberHelp(text, rule);
  // Other clients store texts here, too. They stay until somebody writes a number.
  const isKept = text === typeableNumber(stored);
  return (
    <FieldInput
      label={label}
      value={text}
      disabled={disabled}
      className={className}
      error={error && !isKept}
      helperText={helperText}
      fault={error && isKept && helperText}
      slotProps={{ htmlInput: { inputMode: config.isCount ? "numeric" : "decimal" } }}
      // Typing replaces a 0 that nobody entered: beside it, 81 would become 810.
      onClick={({ target }) => {
        if (text === "0" && target instanceof HTMLInputElement) target.select();
      }}
      onChange={(event) => type(event.target.value)}
    />
  );
}
