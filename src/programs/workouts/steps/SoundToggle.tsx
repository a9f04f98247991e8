import { IconButton } from "@mui/material";
import { useState } from "react";
import { useIntl } from "react-intl";
import { DeviceMute } from "../../../core/support/platform/DeviceMute";
import FaIcon from "../../../ui/icons/FaIcon";

/** Silences the client on this device. */
export default function SoundToggle() {
  const { formatMessage } = useIntl();
  const [isMuted, setMuted] = useState(() => DeviceMute.isMuted());
  return (
    <IconButton
      className="sound-toggle"
      aria-label={formatMessage({ id: "workout.sound", defaultMessage: "Sound" })}
      aria-pressed={!isMuted}
      color={isMuted ? "error" : "default"}
      onClick={() => {
        DeviceMute.toggleMute();
        setMuted(DeviceMute.isMuted());
      }}
    >
      <FaIcon icon={isMuted ? "fas fa-volume-mute" : "fas fa-volume-up"} />
    </IconButton>
  );
}
