/*
 * Lays out the meeting: the menu bar, then the main area with its controls and messages. The
 * room's state picks the content, a camera preview while disconnected and the participants
 * otherwise; a reconnecting room keeps its participants and adds a message. Missing devices are
 * reported in either case.
 */
import { useSyncExternalStore } from "react";
import { FormattedMessage } from "react-intl";
import { LayoutMetrics } from "../../../core/support/platform/LayoutMetrics";
import FaIcon from "../../../ui/icons/FaIcon";
import CameraPreview from "../participants/CameraPreview";
import RoomGrid from "../participants/RoomGrid";
import { useVideo } from "../room/VideoProvider";
import { useRoomStateWatch } from "../room/watches";
import RoomControls from "./RoomControls";
import RoomMenuBar from "./RoomMenuBar";
import { roomTexts } from "./roomTexts";
import "../video.css";

/** The meeting below the top bar, as high as the window leaves it. */
export default function VideoRoomScreen({ room: roomId }: { room?: string }) {
  const { room, missing } = useVideo();
  const state = useRoomStateWatch(room);
  // Were the header 60 high, a window of 800 would leave 740.
  const height = useScreenHeight() - LayoutMetrics.header;
  return (
    <div className="video-room" style={{ height }}>
      <RoomMenuBar room={roomId} />
      <div className="video-main">
        {state === "disconnected" ? <CameraPreview /> : <RoomGrid />}
        <RoomControls />
        {missing.length > 0 && (
          <p role="status" className="video-missing">
            {missing.includes("microphone") && <FormattedMessage {...roomTexts.unheard} />}{" "}
            {missing.includes("camera") && <FormattedMessage {...roomTexts.unseen} />}{" "}
            <FormattedMessage {...roomTexts.allowDevices} />
          </p>
        )}
        {state === "reconnecting" && (
          <p role="status" className="video-reconnecting">
            <FaIcon icon="fas fa-wifi" /> <FormattedMessage {...roomTexts.reconnecting} />
          </p>
        )}
      </div>
    </div>
  );
}

function useScreenHeight(): number {
  // Zooming in with two fingers can shrink innerHeight, and the scale makes up for it: 400 at
  // scale 2 gives 800 again. Without a visual viewport the factor is 1.
  return useSyncExternalStore(subscribe, () => window.innerHeight * (window.visualViewport?.scale || 1));
}

/**
 * Defined once, so that React keeps the subscription between drawings.
 */
function subscribe(listener: () => void): () => void {
  window.addEventListener("resize", listener);
  return () => window.removeEventListener("resize", listener);
}
