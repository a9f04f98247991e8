/*
 * Shows a picture in a full-screen dialog that is open for as long as it is mounted, so the owner
 * has to remove it in `onClose`.
 */
import { Dialog, IconButton } from "@mui/material";
import { useIntl } from "react-intl";

export type LightBoxProps = { src: string; alt?: string; onClose: () => void };

/** One picture over the whole window; Escape or a tap beside it closes. */
export default function LightBox({ src, alt = "", onClose }: LightBoxProps) {
  const { formatMessage } = useIntl();
  // The full-screen paper covers the backdrop, so it needs a click handler of its own to close.
  return (
    <Dialog
      open
      fullScreen
      aria-label={alt || formatMessage({ id: "image.enlarged", defaultMessage: "Enlarged picture" })}
      onClose={onClose}
      slotProps={{ paper: { className: "light-box", onClick: onClose } }}
    >
      <img src={src} alt={alt} />
      <IconButton
        autoFocus
        aria-label={formatMessage({ id: "button.close", defaultMessage: "Close" })}
        onClick={onClose}
      >
        <i aria-hidden className="fas fa-times" />
      </IconButton>
    </Dialog>
  );
}
