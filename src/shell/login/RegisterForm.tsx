import { TextField } from "@mui/material";
import { type ReactNode, useState } from "react";
import { FormattedMessage } from "react-intl";
import { LanguageService } from "../../core/start/LanguageService";
import { BrandConfig } from "../../core/support/brand/BrandConfig";
import { isPhoneNumber } from "../../core/support/texts/phoneNumbers";
import { UserService } from "../../people/users/UserService";
import TextLink from "../../ui/buttons/TextLink";
import PhoneNumberInput from "../../ui/forms/text/PhoneNumberInput";
import KeyboardCloseButton from "./KeyboardCloseButton";
import LoginStep, { type LoginStepProps } from "./LoginStep";

type AccountField = "first" | "last" | "name" | "mobile";

type Props = LoginStepProps & {
  values: Record<AccountField, string>;
  update: (field: AccountField, value: string) => void;
  next: () => void;
  back: () => void;
};

/** Asks a new person for the details of their account. */
export default function RegisterForm({ values, update, next, back, ...state }: Props) {
  const [given, setGiven] = useState(values);
  const ready = Boolean(given.first.trim() || given.last.trim()) && isPhoneNumber(given.mobile);
  const change = (field: AccountField, value: string) => {
    setGiven((all) => ({ ...all, [field]: value }));
    update(field, value);
  };

  const nameField = (field: "first" | "last", label: ReactNode) => (
    <TextField
      key={field}
      name={field}
      autoComplete={field === "first" ? "given-name" : "family-name"}
      fullWidth
      disabled={state.busy}
      defaultValue={values[field]}
      label={label}
      onChange={({ target }) => change(field, target.value)}
    />
  );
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
        update("name", UserService.createDisplayName(values.first, values.last));
        next();
      }}
    >
      {LanguageService.isFirstLast() ? nameFields.reverse() : nameFields}
      <PhoneNumberInput
        value={given.mobile}
        country={BrandConfig.phone}
        isConfirmed
        disabled={state.busy}
        label={<FormattedMessage id="form.register.mobile" />}
        onChange={(number) => change("mobile", number)}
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
