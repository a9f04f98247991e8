import { Box, Button, Typography } from "@mui/material";
import { useState } from "react";
import { FormattedMessage } from "react-intl";
import { NativeBridge } from "../../core/device/NativeBridge";
import { Log } from "../../core/support/Log";
import { Platform } from "../../core/support/platform/Platform";
import TextLink from "../../ui/buttons/TextLink";
import LoadingSpinner from "../../ui/loading/LoadingSpinner";
import LogTable from "../screens/LogTable";
import StoppedPage from "./StoppedPage";

type Props = { busy: boolean; restart: () => void; reset: () => void };

export default function LoginErrorPage({ busy, restart, reset }: Props) {
  const [showsLog, setShowsLog] = useState(false);
  return (
    <>
      <LoadingSpinner sending={busy} interactive />
      <StoppedPage
        icon="fas fa-circle-exclamation"
        text={<FormattedMessage id="error.loading" defaultMessage="Problem loading, please try again." />}
      >
        <Button autoFocus variant="contained" onClick={restart}>
          <FormattedMessage id="button.retry" defaultMessage="Retry" />
        </Button>
        <Button variant="outlined" color="inherit" onClick={reset}>
          <FormattedMessage id="start-over" defaultMessage="Start over." />
        </Button>
      </StoppedPage>
      <Typography variant="body2" component="div" color="textSecondary" sx={{ textAlign: "center" }}>
        {Platform.isMobile ? <ShareLog /> : <CopyLog />}
        {"\u00a0|\u00a0"}
        <TextLink aria-expanded={showsLog} onClick={() => setShowsLog(!showsLog)}>
          <FormattedMessage id="error.details" defaultMessage="Error details" />
        </TextLink>
      </Typography>
      {showsLog && (
        <Box sx={{ mt: "5px" }}>
          <LogTable height={210} />
        </Box>
      )}
    </>
  );
}

function ShareLog() {
  const share = () => {
    const message = Log.log.map((line) => `${line}\r\n`).join("");
    NativeBridge.socialShare({ subject: "Error log", message }, "Sent");
  };
  return (
    <TextLink onClick={share}>
      <FormattedMessage id="error.send" defaultMessage="Send" />
    </TextLink>
  );
}

function CopyLog() {
  const [isCopied, setCopied] = useState(false);
  const copy = () => {
    NativeBridge.webCopyToClipboard(Log.log.join("\r\n"));
    setCopied(true);
  };
  return (
    <TextLink onClick={copy}>
      {isCopied ? (
        <FormattedMessage id="log.copied" defaultMessage="Copied!" />
      ) : (
        <FormattedMessage id="log.copy" defaultMessage="Copy to clipboard" />
      )}
    </TextLink>
  );
}
