/*
 * Draws the bar above the meeting: a form to join while disconnected, the name of the room
 * otherwise, and the tools beside it. Joining takes two steps, first a token for this user and
 * room, then the connection with it. The form gives way when the room's state changes, not when
 * the button is pressed.
 */
import { Button, CircularProgress, TextField } from "@mui/material";
import type { FormEvent } from "react";
import { FormattedMessage } from "react-intl";
import { useLocation } from "react-router";
import { AppContext } from "../../../core/server/AppContext";
import { notices } from "../../../ui/notices/notices";
import { useVideoAppState } from "../room/AppStateProvider";
import { useVideo } from "../room/VideoProvider";
import { useRoomStateWatch } from "../room/watches";
import DeviceSettingsDialog from "./DeviceSettingsDialog";
import FullScreenButton from "./FullScreenButton";
import { roomTexts } from "./roomTexts";
import ToolButton from "./ToolButton";
import { useHasFacingMode } from "./useHasFacingMode";
import VideoUserMenu from "./VideoUserMenu";

/**
 * An empty name in the location's state falls back to the room's id, just as a missing one does.
 */
export default function RoomMenuBar({ room: roomId = "" }: { room?: string }) {
  const { room, isConnecting, connection } = useVideo();
  const { isFetching, getToken } = useVideoAppState();
  const state = useRoomStateWatch(room);
  // Covers both steps of joining, so the button stays disabled from the token to the room.
  const isBusy = isFetching || isConnecting;
  // The platform doesn't say it: whoever follows the invitation brings it along.
  const name: string = useLocation().state?.name || roomId;

  const join = async (event: FormEvent) => {
    // Otherwise the browser would submit the form itself and load the page anew.
    event.preventDefault();
    // A second submission would ask for another token while the first is under way.
    if (isBusy) return;
    const token = await getToken(AppContext.userId, roomId).catch(() => notices.show(roomTexts.closed));
    if (token) await connection.connect(token);
  };

  return (
    <header className="video-menu">
      {state === "disconnected" ? (
        <form className="video-join" onSubmit={join}>
          <TextField
            size="small"
            label={<FormattedMessage {...roomTexts.room} />}
            value={name}
            slotProps={{ htmlInput: { readOnly: true } }}
          />
          <Button type="submit" variant="contained" disabled={isBusy}>
            <FormattedMessage {...roomTexts.join} />
          </Button>
          {isBusy && <CircularProgress size={20} />}
        </form>
      ) : (
        <h1 className="video-title">{name}</h1>
      )}
      <div className="video-tools">
        <CameraFlipButton />
        <DeviceSettingsDialog />
        <FullScreenButton />
        <VideoUserMenu />
      </div>
    </header>
  );
}

/** Only phones and tablets say which way a camera looks. */
function CameraFlipButton() {
  // While cameras change there may be none for a moment. The hook remembers that a side was known,
  // so the button stays in place and is merely disabled.
  const { camera, connection } = useVideo();
  if (!useHasFacingMode(camera)) return null;
  return (
    <ToolButton
      text={roomTexts.flip}
      icon="fas fa-sync-alt"
      disabled={!camera}
      onClick={() => void connection.flipCamera()}
    />
  );
}
