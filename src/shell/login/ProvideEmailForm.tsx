import { Checkbox, FormControlLabel, TextField, Typography } from "@mui/material";
import { useState } from "react";
import { FormattedMessage } from "react-intl";
import { NativeBridge } from "../../core/device/NativeBridge";
import { BrandConfig } from "../../core/support/BrandConfig";
import TextLink from "../../ui/components/TextLink";
import LoginStep, { type LoginStepProps } from "./LoginStep";

type Props = LoginStepProps & {
  captcha: boolean;
  /** What was typed before, when the form comes back. */
  email: string;
  update: (email: string) => void;
  next: () => void;
};

export default function ProvideEmailForm({ captcha, email, update, next, ...state }: Props) {
  const [isFilled, setFilled] = useState(email !== "");
  const [accepted, setAccepted] = useState(false);
  const ready = isFilled && accepted && captcha;

  return (
    <LoginStep
      {...state}
      title={<FormattedMessage id="provide-email.title" />}
      submit={{ id: "button.next", text: "Next", disabled: !ready }}
      onSubmit={() => ready && next()}
    >
      <TextField
        id="email"
        type="email"
        name="email"
        autoComplete="email"
        autoFocus
        fullWidth
        disabled={state.busy}
        defaultValue={email}
        label={<FormattedMessage id="login.your-email" />}
        slotProps={{ htmlInput: { spellCheck: false, autoCapitalize: "none" } }}
        onChange={({ target }) => {
          update(target.value);
          setFilled(target.value !== "");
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
