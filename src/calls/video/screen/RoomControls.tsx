/*
 * Draws the buttons for microphone, camera, screen sharing and leaving. Signs of activity decide
 * whether they are shown, though before the member joins they stay in any case. A press goes to
 * the connection, while icons and texts follow the tracks and the room. Each press is judged when
 * it begins, and its click is stopped if the controls were too faint by then.
 */
import { useEffect, useRef, useState } from "react";
import { pressedBy } from "../../../ui/focus/presses/pressedBy";
import { classNames } from "../../../ui/layout/classNames";
import { useVideo } from "../room/VideoProvider";
import { useRoomStateWatch, useScreenSharerWatch, useTrackEnabledWatch } from "../room/watches";
import { roomTexts } from "./roomTexts";
import ToolButton from "./ToolButton";
import { watchActivity } from "./watchActivity";

/** From there on somebody can tell which button they press. */
const leastSeen = 0.3;

/** They step aside while nobody moves, and come back with the first touch. */
export default function RoomControls() {
  const { room, connection } = useVideo();
  const state = useRoomStateWatch(room);
  const [isActive, setActive] = useState(true);
  // The returned function becomes the effect's cleanup and ends the watching on unmount.
  useEffect(() => watchActivity(setActive), []);
  const isReconnecting = state === "reconnecting";
  // A ref, since the click must read it without a new drawing. It starts as true, so a click
  // without a pointer before it passes.
  const wasSeen = useRef(true);
  return (
    // Taps are kept from buttons that nobody sees.
    <div
      className={classNames("video-controls", (isActive || state === "disconnected") && "shown")}
      onPointerDownCapture={(event) => {
        // Measured at the start of the press, because the same touch brings the controls back: at
        // 0.1 now the click is stopped, even if they are fully visible when it comes.
        const { opacity } = getComputedStyle(event.currentTarget);
        wasSeen.current = pressedBy(event) === "screen reader" || Number(opacity) > leastSeen;
      }}
      onClickCapture={(event) => {
        // Clicks made with the keyboard have a detail of 0 and go through.
        const isTap = event.detail > 0;
        if (isTap && !wasSeen.current) event.stopPropagation();
      }}
    >
      <MicrophoneButton disabled={isReconnecting} />
      <CameraButton disabled={isReconnecting} />
      {state !== "disconnected" && (
        <>
          <ShareScreenButton disabled={isReconnecting} />
          <ToolButton
            text={roomTexts.end}
            icon="fas fa-phone-slash"
            className="video-leave"
            onClick={() => connection.disconnect()}
          />
        </>
      )}
    </div>
  );
}

type ControlProps = { disabled: boolean };

function MicrophoneButton({ disabled }: ControlProps) {
  const { microphone, connection } = useVideo();
  // A microphone can exist and be muted, so its enabled state counts, not its presence.
  const isOn = useTrackEnabledWatch(microphone);
  return (
    <ToolButton
      text={isOn ? roomTexts.muteAudio : roomTexts.unmuteAudio}
      icon={isOn ? "fas fa-microphone" : "fas fa-microphone-slash"}
      className={isOn ? undefined : "video-off"}
      disabled={disabled}
      onClick={() => connection.toggleMicrophone()}
    />
  );
}

/**
 * Here the presence of a track alone means that the camera is on.
 */
function CameraButton({ disabled }: ControlProps) {
  const { camera, connection } = useVideo();
  return (
    <ToolButton
      text={camera ? roomTexts.muteVideo : roomTexts.unmuteVideo}
      icon={camera ? "fas fa-video" : "fas fa-video-slash"}
      className={camera ? undefined : "video-off"}
      disabled={disabled}
      onClick={() => connection.toggleCamera()}
    />
  );
}

function ShareScreenButton({ disabled }: ControlProps) {
  const { room, screen, connection } = useVideo();
  const sharer = useScreenSharerWatch(room);
  // The member's own sharing doesn't count, or they couldn't stop it.
  const isOtherSharing = Boolean(sharer && sharer !== room?.localParticipant);
  const isSupported = Boolean(navigator.mediaDevices?.getDisplayMedia);
  const text = () => {
    // Comes first, since without support it doesn't matter who shares.
    if (!isSupported) return roomTexts.noSharing;
    if (isOtherSharing) return roomTexts.otherShares;
    return screen ? roomTexts.stopSharing : roomTexts.share;
  };
  return (
    <ToolButton
      text={text()}
      icon={screen ? "fas fa-times-circle" : "fas fa-desktop"}
      disabled={disabled || isOtherSharing || !isSupported}
      onClick={() => (screen ? connection.stopSharing() : void connection.shareScreen())}
    />
  );
}
