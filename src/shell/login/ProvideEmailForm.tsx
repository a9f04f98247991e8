/*
 * Asks for an e-mail address and for consent to the terms before the sign-in goes on. The caller
 * keeps the address through update, while the form remembers whether anything is typed, whether it
 * was submitted, and whether the terms are accepted. Submitting checks the form of the address and
 * calls next only if it passes. A failure found later comes back as hasFailed and is shown at the
 * same field.
 */
import { Checkbox, FormControlLabel, Typography } from "@mui/material";
import { useState } from "react";
import { FormattedMessage } from "react-intl";
import { NativeBridge } from "../../core/device/NativeBridge";
import { BrandConfig } from "../../core/support/brand/BrandConfig";
import TextLink from "../../ui/buttons/TextLink";
import LoginField from "./LoginField";
import LoginStep, { type LoginStepProps } from "./LoginStep";

type Props = LoginStepProps & {
  /**
   * Only read here: while it is false, the form can't be submitted, whatever else is filled in.
   */
  captcha: boolean;
  /** Nobody has the address, and it can't be a new one. */
  hasFailed?: boolean;
  /** What was typed before, when the form comes back. */
  email: string;
  update: (email: string) => void;
  next: () => void;
};

/** The server knows which addresses there are, also those of a network of its own, as "ann@club". */
const isEmailAddress = (text: string) => /^\S+@\S+$/.test(text.trim());

export default function ProvideEmailForm({ captcha, hasFailed, email, update, next, ...state }: Props) {
  // Starts from the address that came in, so a form that comes back with one counts as filled
  // before anything is typed.
  const [isFilled, setFilled] = useState(email !== "");
  const [isSent, setSent] = useState(false);
  // Kept in this component alone, so consent has to be given again whenever the form is mounted
  // anew.
  const [accepted, setAccepted] = useState(false);
  const ready = isFilled && accepted && captcha;
  // Nothing is marked before a submit. After it, "ann" is refused at once by the pattern, while
  // "ann@club" passes and is refused only if hasFailed is set.
  const isRefused = isSent && (hasFailed || !isEmailAddress(email));

  const handleSubmit = () => {
    // Checked here as well as on the button, so a submit that reaches the handler in another way
    // does nothing.
    if (!ready) return;
    // Set before the address is checked, since an incomplete one doesn't reach next and would
    // otherwise show no error.
    setSent(true);
    if (isEmailAddress(email)) next();
  };

  return (
    <LoginStep
      {...state}
      title={<FormattedMessage id="provide-email.title" />}
      submit={{ id: "button.next", text: "Next", disabled: !ready }}
      onSubmit={handleSubmit}
    >
      <LoginField
        id="email"
        type="email"
        name="email"
        autoComplete="email"
        autoFocus
        disabled={state.busy}
        defaultValue={email}
        label={<FormattedMessage id="login.your-email" />}
        error={isRefused}
        helperText={
          isRefused && (
            <FormattedMessage
              id="login.email-incomplete"
              defaultMessage="Please enter your whole address, like name@example.com."
            />
          )
        }
        inputProps={{ spellCheck: false, autoCapitalize: "none" }}
        onChange={({ target }) => {
          // The field is uncontrolled and has its own text; the caller must still keep this value,
          // because the check on submit reads the email prop.
          update(target.value);
          setFilled(target.value !== "");
          // Any edit takes the error away, even with hasFailed still set, until the form is
          // submitted again.
          setSent(false);
        }}
      />
      <Typography variant="body2" color="textSecondary">
        <TextLink
          color="inherit"
          underline="always"
          onClick={() => NativeBridge.openUrl(BrandConfig.Legal() ?? "", false)}
        >
          <FormattedMessage id="terms.full" />
        </TextLink>
      </Typography>
      <FormControlLabel
        sx={{ mt: "4px !important" }}
        control={
          <Checkbox
            color="secondary"
            checked={accepted}
            onChange={(_, isChecked) => setAccepted(isChecked)}
          />
        }
        label={<FormattedMessage id="terms.accept" />}
      />
    </LoginStep>
  );
}
