/*
 * Collects the names and the mobile number of a new account and goes on once the number is
 * acceptable. Names and phone are kept by the caller, so they outlast this form; only the number
 * that was last refused is kept here. On submit the number is checked first, then the display name
 * is made from both names, and then next is called. The link leads back through back without any
 * check.
 */
import { TextField } from "@mui/material";
import { type ReactNode, useState } from "react";
import { FormattedMessage } from "react-intl";
import { LanguageService } from "../../core/start/LanguageService";
import { BrandConfig } from "../../core/support/brand/BrandConfig";
import { isPhoneNumber } from "../../core/support/texts/phoneNumbers";
import { UserService } from "../../people/users/UserService";
import TextLink from "../../ui/buttons/TextLink";
import PhoneNumberInput from "../../ui/forms/text/PhoneNumberInput";
import type { TypedPhone } from "../../ui/forms/text/typedPhone";
import KeyboardCloseButton from "./KeyboardCloseButton";
import LoginStep, { type LoginStepProps } from "./LoginStep";
import { newMobile } from "./newMobile";

/**
 * "name" has no field of its own: it is the display name, filled in on submit from the other two.
 */
type AccountField = "first" | "last" | "name";

type Props = LoginStepProps & {
  values: Record<AccountField, string>;
  update: (field: AccountField, value: string) => void;
  mobile: TypedPhone;
  setMobile: (mobile: TypedPhone) => void;
  next: () => void;
  back: () => void;
};

/** Asks a new person for the details of their account. */
export default function RegisterForm({ values, update, mobile, setMobile, next, back, ...state }: Props) {
  // Holds the refused number rather than a flag. The error shows while the current number equals
  // it, so an edit that changes the number clears the mark without a reset, and typing the same
  // number again brings it back.
  const [refused, setRefused] = useState<string>();
  // What newMobile makes of the typed phone. The readiness, the check and the comparison with the
  // refused number all use this result, not the raw input, and the phone field receives it too.
  const meant = newMobile(mobile);
  const { number } = meant;
  // One name is enough: a blank first name with "Lee" as the last name passes, but two names of
  // spaces don't. The number only has to be there; whether it is valid is checked on submit.
  const ready = Boolean(values.first.trim() || values.last.trim()) && number !== "";

  // The inputs are uncontrolled: values gives their text on mounting, and update reports each
  // change to the caller.
  const nameField = (field: "first" | "last", label: ReactNode) => (
    <TextField
      key={field}
      name={field}
      autoComplete={field === "first" ? "given-name" : "family-name"}
      fullWidth
      disabled={state.busy}
      defaultValue={values[field]}
      label={label}
      onChange={({ target }) => update(field, target.value)}
    />
  );
  // Built anew on each render, which matters because reverse() changes an array in place; a shared
  // one would swap its order with every render. The keys tie each input to its field, whatever its
  // position.
  const nameFields = [
    nameField("first", <FormattedMessage id="form.register.first-name" />),
    nameField("last", <FormattedMessage id="form.register.last-name" />),
  ];

  return (
    <LoginStep
      {...state}
      title={
        <FormattedMessage
          id="register.title"
          defaultMessage="Hi there! Looks like you are a new user. Let's create your account. We'll use your mobile number to authenticate you."
        />
      }
      submit={{ id: "button.next", text: "Next", disabled: !ready, hideIfKeyboard: true }}
      onSubmit={() => {
        if (!ready) return;
        // Leaves before update and next, so a refused number neither sets a display name nor moves
        // the sign-in on.
        if (!isPhoneNumber(number)) return setRefused(number);
        // Has to come before next, so that the caller has been given the display name when the
        // step ends.
        update("name", UserService.createDisplayName(values.first, values.last));
        next();
      }}
    >
      {LanguageService.isFirstLast() ? nameFields.reverse() : nameFields}
      <PhoneNumberInput
        typed={mobile}
        meant={meant}
        home={BrandConfig.phone}
        error={number === refused}
        disabled={state.busy}
        label={<FormattedMessage id="form.register.mobile" />}
        onChange={setMobile}
      />
      <TextLink underline="always" onClick={back}>
        <FormattedMessage
          id="button.register.cancel"
          defaultMessage="Go back and provide a different email"
        />
      </TextLink>
      <KeyboardCloseButton />
    </LoginStep>
  );
}
