/*
 * Shows through StoppedPage that the network is missing; nothing here tries again by itself, so
 * only the button's call of restart sets things going.
 */
import { Button } from "@mui/material";
import { FormattedMessage } from "react-intl";
import StoppedPage from "./StoppedPage";

export default function NetworkErrorPage({ restart }: { restart: () => void }) {
  return (
    <StoppedPage
      icon="fas fa-wifi"
      text={<FormattedMessage id="error.network" defaultMessage="Network not available." />}
    >
      <Button autoFocus variant="contained" onClick={restart}>
        <FormattedMessage id="button.retry" defaultMessage="Retry" />
      </Button>
    </StoppedPage>
  );
}
