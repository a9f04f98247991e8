import { type CSSProperties, type Ref, useState } from "react";
import { useIntl } from "react-intl";
import { embedAddress, isSound } from "./mediaAddress";

type MediaPlayerProps = {
  /** Addresses, tried in this order. */
  sources: string[];
  /** Picture shown until playing starts. */
  poster?: string;
  /** Plays a film as sound only. */
  audio?: boolean;
  style?: CSSProperties;
  label?: string;
  ref?: Ref<HTMLMediaElement>;
  onReady?: () => void;
  onStart?: () => void;
  onEnded?: () => void;
  /** None of the addresses could be played. */
  onError?: () => void;
};

/** Plays videos and sounds, from files and from the video sites. */
export default function MediaPlayer(props: MediaPlayerProps) {
  const { sources, poster, audio, style, ref } = props;
  const { onReady, onStart, onEnded, onError } = props;
  const list = sources.join("\n");
  const [failed, setFailed] = useState({ list, count: 0 });
  const { formatMessage } = useIntl();
  const count = failed.list === list ? failed.count : 0;
  const source = sources[count];
  const label = props.label ?? formatMessage({ id: "media.player", defaultMessage: "Media player" });
  if (!source) return null;

  const frame = embedAddress(source);
  const box: CSSProperties = { display: "block", width: "100%", height: "100%", border: 0, ...style };
  if (frame) {
    return (
      <iframe
        title={label}
        src={frame}
        style={box}
        allow="autoplay; fullscreen; encrypted-media; picture-in-picture"
        allowFullScreen
        loading="lazy"
        onLoad={() => onReady?.()}
      />
    );
  }
  const player = {
    src: source,
    controls: true,
    preload: "metadata",
    "aria-label": label,
    onLoadedMetadata: () => onReady?.(),
    onPlay: () => onStart?.(),
    onEnded: () => onEnded?.(),
    onError: () => {
      if (count + 1 < sources.length) setFailed({ list, count: count + 1 });
      else onError?.();
    },
  };
  return audio || isSound(source) ? (
    <audio key={`${count} ${source}`} {...player} ref={ref} style={{ ...box, height: style?.height ?? 40 }} />
  ) : (
    <video
      key={`${count} ${source}`}
      {...player}
      ref={ref as Ref<HTMLVideoElement>}
      poster={poster}
      playsInline
      style={box}
    />
  );
}
