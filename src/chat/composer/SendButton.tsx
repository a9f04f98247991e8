/*
 * Draws the "Send" button and passes each press on as an event; whether there is anything to send
 * is decided by the receiver.
 */
import { IconButton } from "@mui/material";
import type { SyntheticEvent } from "react";
import { useIntl } from "react-intl";
import FaIcon from "../../ui/icons/FaIcon";

/**
 * `disableSend` only fades the button to 0.4. It can still be pressed, so `triggerSend` has to
 * cope with an empty message.
 */
type SendButtonProps = { triggerSend: (press: SyntheticEvent) => void; disableSend?: boolean };

export default function SendButton({ triggerSend, disableSend }: SendButtonProps) {
  const { formatMessage } = useIntl();
  return (
    <IconButton
      color="primary"
      aria-label={formatMessage({ id: "composer.send", defaultMessage: "Send" })}
      // Whoever writes keeps the focus, and on a phone the keyboard.
      onMouseDown={(event) => event.preventDefault()}
      onClick={triggerSend}
      sx={{ width: 44, height: 44, opacity: disableSend ? 0.4 : 1 }}
    >
      <FaIcon icon="fas fa-paper-plane" />
    </IconButton>
  );
}
