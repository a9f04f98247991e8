import { useState } from "react";
import { AppContext } from "../../../core/server/AppContext";
import { BrandConfig } from "../../../core/support/brand/BrandConfig";
import { isInternational } from "../../../core/support/texts/dialCodes";
import { asPhoneNumberString, isPhoneNumber } from "../../../core/support/texts/phoneNumbers";
import { fieldSize } from "../FieldInput";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import { useFollowedState } from "../useFollowedState";
import { asText } from "./asText";
import PhoneNumberInput from "./PhoneNumberInput";
import { meantPhone, storedPhone, type TypedPhone } from "./typedPhone";

/** A telephone number, or nothing. One that was stored before may stay as it is. */
export default function PhoneField({ field, label, value, change, disabled, className }: FieldWidgetProps) {
  const text = asText(value);
  // Without its country, a stored "617 555 0123" begins as Australian numbers do.
  const home = storedPhone(AppContext.profile.mobile ?? "", BrandConfig.phone).country || BrandConfig.phone;
  const [stored] = useState(text);
  // Typed as people write it at home, stored as one can dial it from anywhere. The number that was there stays as it is.
  const wholeOf = (number: TypedPhone) => {
    const whole = asPhoneNumberString(meantPhone(number, home).number);
    return isInternational(stored) && asPhoneNumberString(stored) === whole ? stored : whole;
  };
  const [typed, setTyped] = useFollowedState<string, TypedPhone>(text, (number, former) =>
    former && wholeOf(former) === number ? former : storedPhone(number, home),
  );
  const [isTyping, setTyping] = useState(false);
  const isWrong = text.trim() !== "" && text !== stored && !isPhoneNumber(text);
  return (
    <PhoneNumberInput
      size={fieldSize()}
      autoComplete="off"
      home={home}
      label={label}
      typed={typed}
      meant={meantPhone(typed, home)}
      disabled={disabled}
      className={className}
      error={isWrong && !isTyping}
      isInvalid={isWrong}
      onBlur={() => {
        setTyping(false);
        // Its country stays for the next number.
        if (isInternational(typed.text)) setTyped(storedPhone(text, home));
      }}
      onChange={(next) => {
        setTyping(true);
        setTyped(next);
        change(field, wholeOf(next));
      }}
    />
  );
}
