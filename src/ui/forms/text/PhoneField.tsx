import { useState } from "react";
import { FormattedMessage } from "react-intl";
import { AppContext } from "../../../core/server/AppContext";
import { BrandConfig } from "../../../core/support/brand/BrandConfig";
import { asPhoneNumberString, isPhoneNumber } from "../../../core/support/texts/phoneNumbers";
import { CountryCodes } from "../CountryCodes";
import { fieldSize } from "../FieldInput";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import { asText } from "./asText";
import PhoneNumberInput from "./PhoneNumberInput";

/** A telephone number, or nothing. One that was stored before may stay as it is. */
export default function PhoneField({ field, label, value, change, disabled, className }: FieldWidgetProps) {
  const text = asText(value);
  const [stored] = useState(text);
  const [isTyping, setTyping] = useState(false);
  const isWrong = text.trim() !== "" && text !== stored && !isPhoneNumber(text);
  return (
    <PhoneNumberInput
      size={fieldSize()}
      autoComplete="off"
      country={CountryCodes.matchCountry(AppContext.profile.mobile)?.code ?? BrandConfig.phone}
      label={label}
      value={text}
      disabled={disabled}
      className={className}
      error={isWrong && !isTyping}
      isInvalid={isWrong}
      helperText={
        isWrong &&
        !isTyping && (
          <FormattedMessage
            id="field.not-a-phone"
            defaultMessage="Please enter the whole number, with its country code."
          />
        )
      }
      onBlur={() => {
        setTyping(false);
        // Typed as people write it at home, stored as one can dial it from anywhere.
        const whole = asPhoneNumberString(text);
        if (text !== stored && whole !== text) change(field, whole);
      }}
      onChange={(number) => {
        setTyping(true);
        change(field, number);
      }}
    />
  );
}
