/*
 * Adds a line of text below SessionLoadingPage and hands all props on to it. The text stands
 * outside the box that fades in, so it shows at once while the spinner is still delayed.
 */
import { Typography } from "@mui/material";
import { FormattedMessage } from "react-intl";
import type { LoginStepProps } from "./LoginStep";
import SessionLoadingPage from "./SessionLoadingPage";

export default function SignInProgressPage(props: LoginStepProps) {
  return (
    <>
      <SessionLoadingPage {...props} />
      <Typography color="textSecondary" sx={{ textAlign: "center" }}>
        <FormattedMessage id="login.signing-in" defaultMessage="Signing you in…" />
      </Typography>
    </>
  );
}
