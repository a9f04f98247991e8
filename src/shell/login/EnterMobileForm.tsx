import { Typography } from "@mui/material";
import { useState } from "react";
import { FormattedMessage } from "react-intl";
import { BrandConfig } from "../../core/support/brand/BrandConfig";
import { asPhoneNumberString, isPhoneNumber } from "../../core/support/texts/phoneNumbers";
import TextLink from "../../ui/buttons/TextLink";
import PhoneNumberInput from "../../ui/forms/text/PhoneNumberInput";
import SaveFailed from "../../ui/notices/SaveFailed";
import KeyboardCloseButton from "./KeyboardCloseButton";
import LoginStep, { type LoginStepProps } from "./LoginStep";

type Props = LoginStepProps & {
  /** What was sent last could not be stored. */
  hasFailed: boolean;
  update: (mobile: string) => void;
  /** An empty number keeps to the e-mail address alone. */
  next: (mobile: string) => void;
};

/** Asks an existing member for the mobile number that the platform lacks. */
export default function EnterMobileForm({ hasFailed, update, next, ...state }: Props) {
  const [number, setNumber] = useState("");
  const ready = isPhoneNumber(number);

  return (
    <LoginStep
      {...state}
      title={<FormattedMessage id="provide-mobile.welcome" />}
      submit={{ id: "button.next", text: "Next", disabled: !ready, hideIfKeyboard: true }}
      onSubmit={() => ready && next(asPhoneNumberString(number))}
    >
      <Typography color="textSecondary">
        <FormattedMessage id="form.register.mobile" />
      </Typography>
      <PhoneNumberInput
        value={number}
        country={BrandConfig.phone}
        disabled={state.busy}
        label={<FormattedMessage id="form.phone" />}
        onChange={(text) => {
          setNumber(text);
          update(text);
        }}
      />
      {hasFailed && <SaveFailed />}
      <KeyboardCloseButton />
      <TextLink underline="always" disabled={state.busy} onClick={() => next("")}>
        <FormattedMessage id="provide-mobile.skip" />
      </TextLink>
    </LoginStep>
  );
}
