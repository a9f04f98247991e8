import { IconButton } from "@mui/material";
import { useRef } from "react";
import { useIntl } from "react-intl";
import { useBackKey } from "../dialogs/backKey";

/** The small cross of an embedded panel, which a phone's back key presses, too. */
export default function BackCloseButton({ onBack }: { onBack?: () => void }) {
  const { formatMessage } = useIntl();
  const button = useRef<HTMLButtonElement>(null);
  useBackKey(Boolean(onBack), button, onBack);
  if (!onBack) return null;
  return (
    <IconButton
      ref={button}
      aria-label={formatMessage({ id: "button.close", defaultMessage: "Close" })}
      onClick={() => onBack()}
      sx={{ float: "right", width: 24, height: 24, p: 0, fontSize: 15 }}
    >
      <i aria-hidden className="fal fa-times" />
    </IconButton>
  );
}
