/*
 * Draws a microphone whose green part rises with the loudness of a track, or a crossed-out one if
 * the track is absent or disabled. Levels go straight from the watch into the SVG, without
 * rendering the component again.
 */
import { useEffect, useRef, useState } from "react";
import { nextId } from "../../../core/support/records/ids";
import FaIcon from "../../../ui/icons/FaIcon";
import { useTrackEnabledWatch } from "../room/watches";
import type { MediaTrack } from "../service/VideoService";
import { highestLevel, watchMicLevel } from "./micLevel";

type MicLevelMeterProps = { track?: MediaTrack; size?: number; color?: string };

const microphone =
  "M12 15c1.66 0 3-1.34 3-3V5c0-1.66-1.34-3-3-3S9 3.34 9 5v7c0 1.66 1.34 3 3 3zm5.3-3c0 3-2.54 5.1-5.3 5.1S6.7 15 6.7 12H5c0 3.41 2.72 6.23 6 6.72V22h2v-3.28c3.28-.48 6-3.3 6-6.72h-1.7z";

/** A microphone that fills with green as its owner speaks. */
export default function MicLevelMeter({
  track,
  size = 24,
  color = "rgba(255, 255, 255, 0.1)",
}: MicLevelMeterProps) {
  const isEnabled = useTrackEnabledWatch(track);
  // The clip is looked up by id in the whole document, so each meter needs its own, and the state
  // keeps it between renders.
  const [clipId] = useState(() => `audio-level-clip-${nextId()}`);
  const clip = useRef<SVGRectElement>(null);
  useEffect(() => {
    if (!track || !isEnabled) return;
    // Moves the top edge of the clip: level 21 gives y 0 and a full microphone, level 14 gives y
    // 7. The returned function ends the watch.
    return watchMicLevel(track, (level) => clip.current?.setAttribute("y", String(highestLevel - level)));
  }, [track, isEnabled]);

  if (!track || !isEnabled) {
    return (
      <FaIcon icon="fas fa-microphone-slash" className="video-muted" style={{ fontSize: size * 0.75 }} />
    );
  }
  return (
    <svg viewBox="0 0 24 24" width={size} height={size} aria-hidden="true">
      <defs>
        <clipPath id={clipId}>
          <rect ref={clip} x="0" y={highestLevel} width="24" height="24" />
        </clipPath>
      </defs>
      <path fill={color} d={microphone} />
      <path fill="#0c0" d={microphone} clipPath={`url(#${clipId})`} />
    </svg>
  );
}
