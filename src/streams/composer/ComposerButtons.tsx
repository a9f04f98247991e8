/*
 * Makes the buttons under a text field, as plain functions that return elements, so that a toolbar
 * can call them from a table. The components behind them look up their labels, which needs hooks.
 * Buttons for a press and buttons for files share size, fade and the handling of focus. The drop
 * zone is loaded lazily, and until it is there the bare face of the button holds its place.
 */
import { Box, Fade, IconButton } from "@mui/material";
import { lazy, type MouseEvent, type ReactNode, Suspense } from "react";
import { useIntl } from "react-intl";
import type { UploadCoordinator } from "../../core/files/UploadCoordinator";
import KeyboardOpenGate from "../../ui/keyboard/KeyboardOpenGate";
import { retriable } from "../../ui/loading/retriable";
import type { ComposerIcon } from "./ComposerIcon";
import { composerLabels } from "./composerLabels";

const FileDropZone = lazy(retriable(() => import("../../ui/files/FileDropZone")));

/** Milliseconds in which a button appears. */
const entranceDelay = 200;

/**
 * 44 pixels is also the width that flexMobile and flexWeb reserve and the size of the drop zone,
 * so these values have to change together.
 */
const size = { width: 44, height: 44, fontSize: "1.1rem", color: "text.secondary" };

/** Whoever writes keeps the focus, and on a phone the keyboard, while a button is pressed. */
const keepFocus = (event: MouseEvent) => event.preventDefault();

type Press = (event: MouseEvent<HTMLElement>) => void;
/**
 * Only onDrop is needed here, and it is handed on detached from its object.
 */
type DropTarget = Pick<UploadCoordinator, "onDrop">;

/** The buttons of everything that writes: of dispatches and of chat messages. */
export const ComposerButtons = {
  flexMobile: "0 0 44px",
  flexWeb: "0 0 44px",

  /** The icon names the button, unless it has a label of its own. */
  button: (icon: ComposerIcon, onClick: Press, label?: string): ReactNode => (
    <RoundButton icon={icon} onClick={onClick} label={label} />
  ),

  /** Opens the file chooser, and takes dropped files. */
  dragDrop: (icon: ComposerIcon, drop: DropTarget, label?: string): ReactNode => (
    <FileButton icon={icon} drop={drop} label={label}>
      <i aria-hidden className={icon} />
    </FileButton>
  ),

  // No icon is given, so the default one of FileButton merely finds the label, and the letters are
  // the face. Both the file ending and the media type are accepted.
  gifButton: (drop: DropTarget): ReactNode => (
    <FileButton drop={drop} accept={[".gif", "image/gif"]}>
      <span
        style={{ padding: "0 4px", border: "1px solid", borderRadius: 4, fontSize: 11, lineHeight: "16px" }}
      >
        GIF
      </span>
    </FileButton>
  ),

  /** Closes the soft keyboard, while there is one. */
  keyboardState: (onClose: () => void): ReactNode => (
    <KeyboardOpenGate>
      <KeyboardButton onClose={onClose} />
    </KeyboardOpenGate>
  ),
};

/**
 * A label of the caller wins. An icon without an entry in composerLabels, such as the clock, gives
 * undefined, and the button then has neither name nor tooltip.
 */
function useLabel(icon: string, label?: string): string | undefined {
  const { formatMessage } = useIntl();
  const message = composerLabels[icon];
  return label ?? (message && formatMessage(message));
}

function RoundButton({ icon, onClick, label }: { icon: ComposerIcon; onClick: Press; label?: string }) {
  const name = useLabel(icon, label);
  return (
    <Fade in appear timeout={entranceDelay}>
      <IconButton aria-label={name} title={name} onMouseDown={keepFocus} onClick={onClick} sx={size}>
        <i aria-hidden className={icon} />
      </IconButton>
    </Fade>
  );
}

type FileButtonProps = {
  icon?: ComposerIcon;
  drop: DropTarget;
  accept?: string[];
  label?: string;
  children: ReactNode;
};

/**
 * The icon serves only to find the name, and what is seen comes from the children. The span inside
 * Fade is needed because Fade sets a ref and styles on its child, which Suspense cannot take.
 */
function FileButton({ icon = "fal fa-film-alt", drop, accept, label, children }: FileButtonProps) {
  const name = useLabel(icon, label);
  const face = (
    <Box
      component="span"
      title={name}
      onMouseDown={keepFocus}
      sx={{
        ...size,
        display: "grid",
        placeItems: "center",
        borderRadius: "50%",
        "&:hover": { bgcolor: "action.hover" },
      }}
    >
      {children}
    </Box>
  );
  return (
    <Fade in appear timeout={entranceDelay}>
      <span>
        <Suspense fallback={face}>
          <FileDropZone
            onDrop={drop.onDrop}
            accept={accept}
            label={name}
            style={{ display: "block", width: 44, height: 44, borderRadius: "50%" }}
          >
            {face}
          </FileDropZone>
        </Suspense>
      </span>
    </Fade>
  );
}

/**
 * It doesn't use keepFocus: here the press may take the focus from the text.
 */
function KeyboardButton({ onClose }: { onClose: () => void }) {
  const label = useIntl().formatMessage({ id: "composer.keyboard", defaultMessage: "Close the keyboard" });
  return (
    <IconButton aria-label={label} onClick={onClose} sx={{ ...size, bgcolor: "#eee" }}>
      <i aria-hidden className="far fa-chevron-down" />
    </IconButton>
  );
}
