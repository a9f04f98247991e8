import { Button, Fade, IconButton } from "@mui/material";
import { type CSSProperties, useState } from "react";
import { flushSync } from "react-dom";
import { FormattedMessage, useIntl } from "react-intl";
import { useWayBack } from "../focus/writeOn";
import BackKeyButton from "./BackKeyButton";

type DiscardConfirmBarProps = {
  onConfirm?: () => void;
  onCancel?: () => void;
  confirmId?: string;
  style?: CSSProperties;
};

/** Asks, in the place of a header, whether to leave or to keep editing. */
export default function DiscardConfirmBar(props: DiscardConfirmBarProps) {
  const { onConfirm, onCancel, confirmId = "dispatch.keep-editing", style } = props;
  const { formatMessage } = useIntl();
  const writeOn = useWayBack();
  const [place] = useState(() => document.activeElement as HTMLElement | null);
  const stay = () => {
    // What asked takes the focus as it comes back.
    flushSync(() => onCancel?.());
    writeOn();
  };
  return (
    <Fade in appear timeout={200}>
      <div
        style={{
          display: "flex",
          alignItems: "center",
          justifyContent: "space-between",
          width: "100%",
          height: 48,
          lineHeight: "48px",
          ...style,
        }}
      >
        <IconButton
          color="error"
          aria-label={formatMessage({ id: "button.close", defaultMessage: "Close" })}
          onClick={() => onConfirm?.()}
          sx={{ width: 48, height: 48, ml: -1, fontSize: 18 }}
        >
          <i aria-hidden className="fal fa-sign-out fa-flip-horizontal" />
        </IconButton>
        <BackKeyButton onPress={stay} />
        <Button
          size="small"
          autoFocus
          onClick={({ detail }) => {
            stay();
            // Only mice and fingers count their clicks. After a finger's, a text would bring its keyboard up.
            if (detail === 0) place?.focus({ preventScroll: true });
          }}
        >
          <FormattedMessage id={confirmId} defaultMessage="Keep editing" />
        </Button>
      </div>
    </Fade>
  );
}
