import { Button } from "@mui/material";
import { FormattedMessage } from "react-intl";
import StoppedPage from "./StoppedPage";

export default function BlockedPage({ email, reset }: { email: string; reset: () => void }) {
  return (
    <StoppedPage
      icon="fas fa-lock"
      text={
        <FormattedMessage
          id="login.blocked"
          defaultMessage="{email} can't sign in here. Please ask your organization for help."
          values={{ email }}
        />
      }
    >
      <Button autoFocus variant="outlined" onClick={reset}>
        <FormattedMessage id="start-over" defaultMessage="Start over." />
      </Button>
    </StoppedPage>
  );
}
