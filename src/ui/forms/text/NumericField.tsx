import { FormattedMessage } from "react-intl";
import { storedNumber } from "../../../core/support/numbers";
import FieldInput from "../FieldInput";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import { asText } from "./asText";
import { useTypedNumber } from "./useTypedNumber";

/** Reports what is typed once it is a number. */
export default function NumericField({ field, label, value, change, disabled, className }: FieldWidgetProps) {
  const [text, type] = useTypedNumber(asText(value || 0), (settled) => {
    const number = Number(settled);
    if (!Number.isNaN(number)) change(field, number);
  });
  const isNumber = !Number.isNaN(storedNumber(text));
  return (
    <FieldInput
      id={field}
      label={label}
      value={text}
      disabled={disabled}
      className={className}
      error={!isNumber}
      helperText={
        isNumber ? undefined : <FormattedMessage id="field.not-a-number" defaultMessage="Not a number" />
      }
      slotProps={{ htmlInput: { inputMode: "decimal" } }}
      // Typing replaces a 0 that nobody entered: beside it, 81 would become 810.
      onClick={({ target }) => {
        if (text === "0" && target instanceof HTMLInputElement) target.select();
      }}
      onChange={(event) => type(event.target.value)}
    />
  );
}
