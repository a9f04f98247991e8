import { IconButton } from "@mui/material";
import { useIntl } from "react-intl";

/** The small cross of an embedded panel. */
export default function BackCloseButton({ onBack }: { onBack?: () => void }) {
  const { formatMessage } = useIntl();
  if (!onBack) return null;
  return (
    <IconButton
      aria-label={formatMessage({ id: "button.close", defaultMessage: "Close" })}
      onClick={() => onBack()}
      sx={{ float: "right", width: 24, height: 24, p: 0, fontSize: 15 }}
    >
      <i aria-hidden className="fal fa-times" />
    </IconButton>
  );
}
