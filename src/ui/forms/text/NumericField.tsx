import { FormattedMessage } from "react-intl";
import { typedNumber } from "../../../core/support/numbers";
import FieldInput from "../FieldInput";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import { useFollowedState } from "../useFollowedState";
import { asText } from "./asText";

/** Keeps the text as typed ("1." on the way to "1.5") and reports the number that it stands for, once it is one. */
export default function NumericField({ field, label, value, change, disabled, className }: FieldWidgetProps) {
  const [text, setText] = useFollowedState<unknown, string>(value, (stored, typed) =>
    typed !== undefined && typedNumber(typed) === Number(stored || 0) ? typed : asText(stored || 0),
  );
  const isNumber = !Number.isNaN(typedNumber(text));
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
      onChange={(event) => {
        setText(event.target.value);
        const number = typedNumber(event.target.value);
        if (!Number.isNaN(number)) change(field, number);
      }}
    />
  );
}
