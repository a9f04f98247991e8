/*
 * Draws a button and the dialog behind it, where microphone, loudspeaker and camera are chosen.
 * One list of devices is split by kind among three choosers, which share one view. A chosen
 * microphone or camera goes to the connection, a chosen loudspeaker to the app state. What is
 * shown as current is read back from the track or that state, so no chooser keeps a choice of its
 * own.
 */
import { Button, Dialog, DialogActions, DialogContent, MenuItem, TextField } from "@mui/material";
import { type ReactNode, useId, useState } from "react";
import { FormattedMessage, type MessageDescriptor, useIntl } from "react-intl";
import MicLevelMeter from "../participants/MicLevelMeter";
import VideoTrackView from "../participants/VideoTrackView";
import { useVideoAppState } from "../room/AppStateProvider";
import { useMediaDeviceList } from "../room/useMediaDeviceList";
import { useVideo } from "../room/VideoProvider";
import { roomTexts } from "./roomTexts";
import ToolButton from "./ToolButton";

export default function DeviceSettingsDialog() {
  const [isOpen, setOpen] = useState(false);
  // The dialog has no title element, so its name for screen readers must be a plain string.
  const label = useIntl().formatMessage(roomTexts.settings);
  return (
    <>
      <ToolButton text={roomTexts.settings} icon="fas fa-cog" onClick={() => setOpen(true)} />
      <Dialog
        open={isOpen}
        onClose={() => setOpen(false)}
        slotProps={{ paper: { className: "video-devices", "aria-label": label } }}
      >
        <DialogContent>
          <Choosers />
        </DialogContent>
        <DialogActions>
          <Button onClick={() => setOpen(false)}>
            <FormattedMessage {...roomTexts.done} />
          </Button>
        </DialogActions>
      </Dialog>
    </>
  );
}

/**
 * Stands apart from the dialog because MUI doesn't mount the content of a closed one: the devices
 * are read, and permission is asked for, only once it opens.
 */
function Choosers() {
  const devices = useMediaDeviceList();
  const ofKind = (kind: MediaDeviceKind) => devices.filter((device) => device.kind === kind);
  return (
    <>
      <MicrophoneChooser devices={ofKind("audioinput")} />
      <SpeakerChooser devices={ofKind("audiooutput")} />
      <CameraChooser devices={ofKind("videoinput")} />
    </>
  );
}

type ChooserProps = { devices: readonly MediaDeviceInfo[] };

/**
 * The running track tells which device it uses; without a microphone nothing is current. An empty
 * label falls back to the text as a missing one does. The constraint is exact, since the browser
 * may otherwise take another device than the chosen one.
 */
function MicrophoneChooser({ devices }: ChooserProps) {
  const { microphone, connection } = useVideo();
  const { formatMessage } = useIntl();
  return (
    <DeviceChooser
      title={roomTexts.audioInput}
      devices={devices}
      current={microphone?.mediaStreamTrack.getSettings().deviceId}
      only={microphone?.mediaStreamTrack.label || formatMessage(roomTexts.noAudio)}
      onChoose={(id) => connection.switchTo("microphone", { deviceId: { exact: id } }, {})}
    >
      <MicLevelMeter track={microphone} size={30} color="rgba(0, 0, 0, 0.2)" />
    </DeviceChooser>
  );
}

/**
 * No track tells where sound is played, so the id comes from the app state. The device is looked
 * up just for its label, and the text for system audio stands in if none matches.
 */
function SpeakerChooser({ devices }: ChooserProps) {
  const { activeSinkId, setActiveSinkId } = useVideoAppState();
  const { formatMessage } = useIntl();
  const active = devices.find(({ deviceId }) => deviceId === activeSinkId);
  return (
    <DeviceChooser
      title={roomTexts.audioOutput}
      devices={devices}
      current={activeSinkId}
      only={active?.label || formatMessage(roomTexts.systemAudio)}
      onChoose={setActiveSinkId}
    />
  );
}

/**
 * Works as the microphone's chooser does, with a preview that is there only while a camera runs.
 */
function CameraChooser({ devices }: ChooserProps) {
  const { camera, connection } = useVideo();
  const { formatMessage } = useIntl();
  return (
    <>
      <DeviceChooser
        title={roomTexts.videoInput}
        devices={devices}
        current={camera?.mediaStreamTrack.getSettings().deviceId}
        only={camera?.mediaStreamTrack.label || formatMessage(roomTexts.noVideo)}
        onChoose={(id) => connection.switchTo("camera", { deviceId: { exact: id } }, {})}
      />
      {camera && (
        <div className="video-device-preview">
          <VideoTrackView track={camera} isLocal />
        </div>
      )}
    </>
  );
}

type DeviceChooserProps = ChooserProps & {
  title: MessageDescriptor;
  /**
   * May be missing, or name a device that isn't in the list.
   */
  current?: string;
  /** Stands where there is nothing to choose from. */
  only: string;
  /**
   * Receives the id of the picked device; the selection moves once current has changed.
   */
  onChoose: (deviceId: string) => void;
  children?: ReactNode;
};

/**
 * With two cameras and one microphone, the cameras get a select and the microphone a line of text.
 * A current id that isn't listed becomes an empty value, because MUI warns of a value that has no
 * option.
 */
function DeviceChooser({ title, devices, current, only, onChoose, children }: DeviceChooserProps) {
  // Keeps the ids of the three choosers apart, so each select is labelled by its own heading.
  const id = useId();
  return (
    <section className="video-device">
      <div className="video-device-choice">
        <h2 id={`${id}-title`}>
          <FormattedMessage {...title} />
        </h2>
        {devices.length > 1 ? (
          <TextField
            select
            fullWidth
            size="small"
            id={id}
            value={devices.some(({ deviceId }) => deviceId === current) ? current : ""}
            slotProps={{ select: { SelectDisplayProps: { "aria-labelledby": `${id}-title` } } }}
            onChange={({ target }) => onChoose(target.value)}
          >
            {devices.map(({ deviceId, label }) => (
              <MenuItem key={deviceId} value={deviceId}>
                {label}
              </MenuItem>
            ))}
          </TextField>
        ) : (
          <p>{only}</p>
        )}
      </div>
      {children}
    </section>
  );
}
