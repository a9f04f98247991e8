/*
 * Draws the small status marks that tiles and the main view put over a picture: connection, line
 * quality, pin and low bandwidth. The dot watches its participant itself, while the bars get their
 * level from outside.
 */
import { Tooltip } from "@mui/material";
import { FormattedMessage, useIntl } from "react-intl";
import FaIcon from "../../../ui/icons/FaIcon";
import { useReconnectingWatch } from "../room/watches";
import { roomTexts } from "../screen/roomTexts";
import type { Participant } from "../service/VideoService";

/**
 * The heights in pixels also serve as keys, so they must differ, and their count is the top of the
 * scale.
 */
const barHeights = [3, 6, 9, 12, 15];

export function ReconnectDot({ participant }: { participant: Participant }) {
  const isReconnecting = useReconnectingWatch(participant);
  const label = useIntl().formatMessage(isReconnecting ? roomTexts.isReconnecting : roomTexts.isConnected);
  return (
    <Tooltip title={label}>
      <span
        role="img"
        aria-label={label}
        className="video-dot"
        style={{ background: isReconnecting ? "#ffb100" : "#0c0" }}
      />
    </Tooltip>
  );
}

/** How good somebody's line is, 0 to 5. */
export function SignalBars({ level }: { level: number | null }) {
  // Null means that nothing is known, unlike 0, which draws five dark bars. Level 3 lights the
  // bars at index 0, 1 and 2.
  if (level === null) return null;
  return (
    <span className="video-bars" role="img" aria-label={`${level}/${barHeights.length}`}>
      {barHeights.map((height, index) => (
        <span key={height} style={{ height, background: level > index ? "#0c0" : "#040" }} />
      ))}
    </span>
  );
}

export function PinnedMark() {
  const label = useIntl().formatMessage(roomTexts.pinned);
  return (
    <Tooltip title={label}>
      <span role="img" aria-label={label} className="video-pin">
        <FaIcon icon="fas fa-thumbtack" />
      </span>
    </Tooltip>
  );
}

export function LowBandwidthOverlay() {
  return (
    <div className="video-narrow">
      <FaIcon icon="fas fa-exclamation-triangle" />
      <h3>
        <FormattedMessage {...roomTexts.bandwidth} />
      </h3>
    </div>
  );
}
