import { Box, ButtonBase, useForkRef } from "@mui/material";
import { type CSSProperties, type Ref, useEffect, useRef, useState } from "react";
import { useIntl } from "react-intl";
import FaIcon from "../components/FaIcon";

export type MediaPlayerProps = {
  /** Addresses of the same recording; the next one is tried when one can't be played. */
  sources: string[];
  kind?: "video" | "audio";
  /** Shown with a play button until the recording is started; nothing of the recording is loaded before. */
  poster?: string;
  /** What a screen reader calls the player. */
  label?: string;
  className?: string;
  style?: CSSProperties;
  ref?: Ref<HTMLVideoElement & HTMLAudioElement>;
  onReady?: () => void;
  onStart?: () => void;
  onEnd?: () => void;
  /** None of the addresses can be played. */
  onError?: () => void;
};

/** Plays video and sound with the platform's own controls, which also answer taps and keys on the picture. */
export default function MediaPlayer(props: MediaPlayerProps) {
  // Another recording starts from its own poster and first address.
  return <OneRecording key={props.sources.join("\n")} {...props} />;
}

function OneRecording(props: MediaPlayerProps) {
  const { sources, kind = "video", poster, className, style, ref, onReady, onStart, onEnd, onError } = props;
  const { formatMessage } = useIntl();
  const [isOpened, setOpened] = useState(!poster);
  const [attempt, setAttempt] = useState(0);
  const player = useRef<HTMLVideoElement & HTMLAudioElement>(null);
  const playerRef = useForkRef(ref, player);
  const label = props.label ?? formatMessage({ id: "media.player", defaultMessage: "Recording" });

  useEffect(() => {
    // The play button has gone; whoever pressed it by key goes on with the player.
    if (isOpened && poster) player.current?.focus();
  }, [isOpened, poster]);

  if (!isOpened) {
    return (
      <ButtonBase
        className={className}
        style={style}
        aria-label={formatMessage({ id: "media.play", defaultMessage: "Play {label}" }, { label })}
        onClick={(event) => {
          event.stopPropagation();
          setOpened(true);
        }}
        sx={{
          width: "100%",
          height: "100%",
          bgcolor: "#222",
          background: `#222 center / cover no-repeat url(${JSON.stringify(poster)})`,
          "&.Mui-focusVisible": { outline: "3px solid", outlineOffset: 2 },
        }}
      >
        <Box
          sx={{
            display: "grid",
            placeItems: "center",
            width: 64,
            height: 64,
            pl: "4px",
            borderRadius: "50%",
            bgcolor: "#000000a6",
            color: "#fff",
            fontSize: 26,
          }}
        >
          <FaIcon icon="fas fa-play" />
        </Box>
      </ButtonBase>
    );
  }

  const Player = kind;
  return (
    <Player
      ref={playerRef}
      className={className}
      style={{ width: "100%", height: "100%", ...style }}
      src={sources[attempt]}
      aria-label={label}
      controls
      playsInline
      autoPlay={Boolean(poster)}
      preload="metadata"
      onClick={(event) => event.stopPropagation()}
      onLoadedMetadata={onReady}
      onPlay={onStart}
      onEnded={onEnd}
      onError={() => {
        if (attempt + 1 < sources.length) setAttempt(attempt + 1);
        else onError?.();
      }}
    />
  );
}
