import { Dialog, IconButton, Stack } from "@mui/material";
import { useRef } from "react";
import { useIntl } from "react-intl";
import FaIcon from "../components/FaIcon";
import FadingImage from "./FadingImage";

export type LightboxProps = {
  /** Addresses of the picture, tried in order. Nothing is shown without one. */
  sources: string[];
  alt?: string;
  close: () => void;
};

/** One picture over the whole screen. */
export default function Lightbox({ sources, alt, close }: LightboxProps) {
  const { formatMessage } = useIntl();
  const frame = useRef<HTMLDivElement>(null);
  if (sources.length === 0) return null;

  const toggleFullScreen = () => {
    if (document.fullscreenElement) document.exitFullscreen();
    else frame.current?.requestFullscreen();
  };

  return (
    <Dialog
      fullScreen
      open
      onClose={close}
      aria-label={formatMessage({ id: "lightbox.title", defaultMessage: "Picture" })}
      slotProps={{ paper: { ref: frame, sx: { bgcolor: "#000000e6", color: "#fff" } } }}
      // Without this, Backspace leads some browsers to the previous page, and Escape out of full screen as well.
      onKeyDown={(event) => {
        if (event.key === "Backspace" || event.key === "Escape") event.preventDefault();
      }}
      // A tap on the picture must not reach the card that the viewer was opened from.
      onClick={(event) => event.stopPropagation()}
    >
      <Stack
        direction="row"
        sx={{
          position: "absolute",
          zIndex: 1,
          right: 8,
          top: "calc(8px + var(--safe-area-inset-top, 0px))",
          gap: 1,
          "& button": { width: 44, height: 44, bgcolor: "#00000066" },
        }}
      >
        {document.fullscreenEnabled && (
          <IconButton
            color="inherit"
            onClick={toggleFullScreen}
            aria-label={formatMessage({ id: "lightbox.full-screen", defaultMessage: "Full screen" })}
          >
            <FaIcon icon="expand" />
          </IconButton>
        )}
        <IconButton
          color="inherit"
          autoFocus
          onClick={close}
          aria-label={formatMessage({ id: "button.close", defaultMessage: "Close" })}
        >
          <FaIcon icon="times" />
        </IconButton>
      </Stack>
      {/* biome-ignore lint/a11y/noStaticElementInteractions: the close button and Escape do the same */}
      {/* biome-ignore lint/a11y/useKeyWithClickEvents: as above */}
      <div style={{ flex: 1, display: "grid", placeItems: "center", minHeight: 0 }} onClick={close}>
        <FadingImage
          sources={sources}
          fade={250}
          alt={alt ?? formatMessage({ id: "lightbox.title", defaultMessage: "Picture" })}
          style={{ maxWidth: "100%", maxHeight: "100dvh", objectFit: "contain" }}
          onClick={(event) => event.stopPropagation()}
        />
      </div>
    </Dialog>
  );
}
