import { Dialog, IconButton } from "@mui/material";
import { type SyntheticEvent, useRef } from "react";
import { useIntl } from "react-intl";
import { dialogName } from "../dialogs/dialogName";

type LightBoxProps = { src: string; alt?: string; onClose: () => void };

const keep = (event: SyntheticEvent) => event.stopPropagation();

/** One picture over the whole window; Escape or a tap beside it closes. */
export default function LightBox({ src, alt = "", onClose }: LightBoxProps) {
  const { formatMessage } = useIntl();
  const name = alt || formatMessage({ id: "image.enlarged", defaultMessage: "Enlarged picture" });
  const paper = useRef<HTMLDivElement>(null);
  const toggleFullScreen = () =>
    document.fullscreenElement ? document.exitFullscreen() : paper.current?.requestFullscreen();
  return (
    <Dialog
      open
      fullScreen
      onClose={onClose}
      // The menu of a chat's message, in which it may lie, would take the place of the browser's, which saves pictures.
      onContextMenu={keep}
      onTouchStart={keep}
      // Otherwise Backspace leads some browsers back a page, and Escape leaves full screen as well.
      onKeyDown={(event) => {
        if (event.key === "Backspace" || event.key === "Escape") event.preventDefault();
      }}
      slotProps={{ paper: { ref: paper, className: "light-box", onClick: onClose, ...dialogName(name) } }}
    >
      <img src={src} alt={alt} />
      {document.fullscreenEnabled && (
        <IconButton
          aria-label={formatMessage({ id: "media.full-screen", defaultMessage: "Full screen" })}
          onClick={(event) => {
            event.stopPropagation();
            // The browser may refuse, and then all stays as it is.
            void toggleFullScreen()?.catch(() => {});
          }}
          style={{ right: 64 }}
        >
          <i aria-hidden className="fas fa-expand" />
        </IconButton>
      )}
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
