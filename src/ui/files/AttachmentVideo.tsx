/*
 * Plays a video attachment in a dark 16:9 box, with a plain icon while there is no address and a
 * retry panel after an error. State is kept as the address it belongs to, so a new `url` starts
 * afresh without a reset. Starting a video lets the device turn freely, and the module remembers
 * which player did so last; only that one restores the app's orientation when it is unmounted.
 */
import { Box, Button, IconButton } from "@mui/material";
import { type CSSProperties, useEffect, useRef, useState } from "react";
import { FormattedMessage, useIntl } from "react-intl";
import { NativeBridge } from "../../core/device/NativeBridge";
import type { AttachmentRecord } from "../../core/files/AttachmentModel";
import { videoAddresses } from "../../core/files/attachmentAddress";
import { Platform } from "../../core/support/platform/Platform";
import FaIcon from "../icons/FaIcon";
import { classNames } from "../layout/classNames";
import MediaPlayer from "../media/MediaPlayer";
import OwnClicks from "./OwnClicks";

type AttachmentVideoProps = {
  attachment: Pick<Partial<AttachmentRecord>, "url" | "fileName" | "displayName">;
  /** Called once the player is ready. */
  notify?: () => void;
  className?: string;
  style?: CSSProperties;
};

/** The player of the video that may be watched sideways. */
let startedLast: object | undefined;

export default function AttachmentVideo({ attachment, notify, className, style }: AttachmentVideoProps) {
  const { formatMessage } = useIntl();
  const { url } = attachment;
  // Besides giving access to the element, this ref object keeps its identity between drawings and
  // so serves as the player's mark in `startedLast`.
  const player = useRef<HTMLMediaElement>(null);
  const [started, setStarted] = useState<string>();
  // The address that failed. Clearing it on retry mounts a new player, which tries the same
  // address again.
  const [broken, setBroken] = useState<string>();
  const isStarted = Boolean(url) && started === url;

  // The rest of the app keeps its own orientation.
  useEffect(
    () => () => {
      // If video A starts and then B, removing A changes nothing, since B may still be watched
      // sideways; removing B resets the orientation.
      if (startedLast === player) NativeBridge.configureOrientation();
    },
    [],
  );

  // The hooks stand above this return, so an address may arrive later without changing their
  // order.
  if (!url) {
    return (
      <Box
        className={className}
        style={style}
        sx={{ display: "grid", placeItems: "center", minHeight: 200 }}
        role="img"
        aria-label={formatMessage({ id: "attachment.no-video", defaultMessage: "Video is not there yet" })}
      >
        <FaIcon icon="fal fa-video fa-3x" className="text-muted" />
      </Box>
    );
  }
  return (
    <OwnClicks>
      <Box
        className={classNames("attachment-video", className)}
        style={style}
        sx={{
          position: "relative",
          aspectRatio: "16 / 9",
          minWidth: 200,
          minHeight: 200,
          maxWidth: "100%",
          overflow: "hidden",
          borderRadius: "10px",
          bgcolor: "#111",
        }}
      >
        {broken === url ? (
          <Unplayable onRetry={() => setBroken(undefined)} />
        ) : (
          <MediaPlayer
            {...videoAddresses(url)}
            ref={player}
            label={attachment.displayName ?? attachment.fileName ?? undefined}
            onReady={() => setTimeout(() => notify?.())}
            onStart={() => {
              // Shows the full screen button, except on iOS. The end of the video takes the button
              // away but leaves the orientation free until unmounting.
              setStarted(url);
              startedLast = player;
              NativeBridge.setOrientation("any");
            }}
            onEnded={() => setStarted(undefined)}
            onError={() => setBroken(url)}
          />
        )}
        {isStarted && !Platform.isIOS && (
          <IconButton
            aria-label={formatMessage({ id: "media.full-screen", defaultMessage: "Full screen" })}
            // The browser may refuse, and then all stays as it is.
            onClick={() => void player.current?.requestFullscreen().catch(() => {})}
            sx={{ position: "absolute", top: 4, right: 4, width: 44, height: 44 }}
          >
            <FaIcon icon="fal fa-compress fa-lg" className="text-muted" />
          </IconButton>
        )}
      </Box>
    </OwnClicks>
  );
}

/** A fresh video plays everywhere only once the platform has converted it. */
function Unplayable({ onRetry }: { onRetry: () => void }) {
  // Fills the box that the player had, so what stands around it doesn't move.
  return (
    <Box
      sx={{
        display: "grid",
        placeContent: "center",
        justifyItems: "center",
        gap: 1,
        height: "100%",
        color: "#fff",
      }}
    >
      <FaIcon icon="fal fa-video-slash fa-2x" />
      <FormattedMessage id="attachment.unplayable" defaultMessage="This video can't be played yet." />
      <Button color="inherit" onClick={onRetry}>
        <FormattedMessage id="button.try-again" defaultMessage="Try again" />
      </Button>
    </Box>
  );
}
