import { useState } from "react";
import { FormattedMessage } from "react-intl";
import { isPhoneNumber } from "../../../core/support/texts/phoneNumbers";
import FieldInput from "../FieldInput";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import { asText } from "./asText";

/** A telephone number, or nothing. One that was stored before may stay as it is. */
export default function PhoneField({ field, label, value, change, disabled, className }: FieldWidgetProps) {
  const text = asText(value);
  const [stored] = useState(text);
  const [isTyping, setTyping] = useState(false);
  const isWrong = text.trim() !== "" && text !== stored && !isPhoneNumber(text);
  return (
    <FieldInput
      type="tel"
      autoComplete="off"
      label={label}
      value={text}
      disabled={disabled}
      className={className}
      error={isWrong && !isTyping}
      helperText={
        isWrong &&
        !isTyping && (
          <FormattedMessage
            id="field.not-a-phone"
            defaultMessage="Please enter the whole number, with its country code."
          />
        )
      }
      slotProps={{ htmlInput: { "aria-invalid": isWrong } }}
      onBlur={() => setTyping(false)}
      onChange={(event) => {
        setTyping(true);
        change(field, event.target.value);
      }}
    />
  );
}
