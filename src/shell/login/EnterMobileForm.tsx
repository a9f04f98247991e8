import { Typography } from "@mui/material";
import { useState } from "react";
import { FormattedMessage } from "react-intl";
import { BrandConfig } from "../../core/support/brand/BrandConfig";
import { asPhoneNumberString, isPhoneNumber } from "../../core/support/texts/phoneNumbers";
import TextLink from "../../ui/buttons/TextLink";
import PhoneNumberInput from "../../ui/forms/text/PhoneNumberInput";
import { meantPhone, type TypedPhone } from "../../ui/forms/text/typedPhone";
import SaveFailed from "../../ui/notices/SaveFailed";
import KeyboardCloseButton from "./KeyboardCloseButton";
import LoginStep, { type LoginStepProps } from "./LoginStep";

type Props = LoginStepProps & {
  /** What was sent last could not be stored. */
  hasFailed: boolean;
  /** An empty number keeps to the e-mail address alone. */
  next: (mobile: string) => void;
};

/** Asks an existing member for the mobile number that the platform lacks. */
export default function EnterMobileForm({ hasFailed, next, ...state }: Props) {
  const [typed, setTyped] = useState<TypedPhone>({ text: "" });
  const [refused, setRefused] = useState<string>();
  const meant = meantPhone(typed, BrandConfig.phone);
  const { number } = meant;

  return (
    <LoginStep
      {...state}
      title={<FormattedMessage id="provide-mobile.welcome" />}
      submit={{ id: "button.next", text: "Next", disabled: number === "", hideIfKeyboard: true }}
      onSubmit={() => {
        if (isPhoneNumber(number)) next(asPhoneNumberString(number));
        else if (number !== "") setRefused(number);
      }}
    >
      <Typography color="textSecondary">
        <FormattedMessage id="form.register.mobile" />
      </Typography>
      <PhoneNumberInput
        {...{ typed, meant }}
        home={BrandConfig.phone}
        error={number === refused}
        disabled={state.busy}
        label={<FormattedMessage id="form.phone" />}
        onChange={setTyped}
      />
      {hasFailed && <SaveFailed />}
      <KeyboardCloseButton />
      <TextLink underline="always" disabled={state.busy} onClick={() => next("")}>
        <FormattedMessage id="provide-mobile.skip" />
      </TextLink>
    </LoginStep>
  );
}
