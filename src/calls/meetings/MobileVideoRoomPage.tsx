import { Box, Button } from "@mui/material";
import { useEffect, useState } from "react";
import { FormattedMessage, type MessageDescriptor } from "react-intl";
import { NativeBridge } from "../../core/device/NativeBridge";
import { shellReady } from "../../core/device/shellReady";
import { Log } from "../../core/support/Log";
import { say } from "../../locales/say";
import ResponsiveDialog from "../../ui/dialogs/ResponsiveDialog";
import { useLeaveScreen } from "../../ui/layout/useLeaveScreen";
import EmptyState from "../../ui/loading/EmptyState";
import LoadingSpinner from "../../ui/loading/LoadingSpinner";
import { MeetingRoomService } from "./MeetingRoomService";

const noRoom: MessageDescriptor = { id: "meeting.no-room", defaultMessage: "No room id" };
const roomGone: MessageDescriptor = { id: "meeting.room-gone", defaultMessage: "Room no longer available" };
const notReached: MessageDescriptor = { id: "meeting.not-reached", defaultMessage: "Failed to connect" };

/** Hands a meeting over to the native shell, which shows the room itself. */
export default function MobileVideoRoomPage({ room = "" }: { room?: string }) {
  const leave = useLeaveScreen();
  const id = room.trim();
  const [isBusy, setBusy] = useState(Boolean(id));
  const [problem, setProblem] = useState(id ? undefined : noRoom);
  const [attempt, setAttempt] = useState(1);

  // biome-ignore lint/correctness/useExhaustiveDependencies: each attempt enters anew
  useEffect(() => {
    if (!id) return;
    let isShown = true;
    setBusy(true);
    void enter(id, () => isShown).then((result) => {
      if (!isShown) return;
      setBusy(false);
      setProblem(result);
    });
    return () => {
      isShown = false;
    };
  }, [id, attempt]);

  return (
    <ResponsiveDialog open close={leave} label={say("meeting.video", "Video")}>
      <Box sx={{ textAlign: "center" }}>
        <EmptyState icon="far fa-video" />
        <LoadingSpinner circle hideIdle sending={isBusy && !problem} />
        {problem && (
          <p role="alert">
            <FormattedMessage {...problem} />
          </p>
        )}
        {/* Also after the meeting, and for those who allow the camera only then. */}
        {id && (problem || !isBusy) && (
          <Button variant="outlined" disabled={isBusy} onClick={() => setAttempt(attempt + 1)}>
            <FormattedMessage id="button.start" defaultMessage="Start" />
          </Button>
        )}
      </Box>
    </ResponsiveDialog>
  );
}

/** Answers with what went wrong, if anything did. */
async function enter(id: string, isWanted: () => boolean): Promise<MessageDescriptor | undefined> {
  try {
    const { data } = await MeetingRoomService.Instance.enterRoom(id);
    const token = data?.enterMeetingRoom?.token;
    if (!token) return roomGone;
    // An invitation may have opened the client, which is there before the shell's services.
    await shellReady;
    // Who has closed the page must not be filmed.
    if (isWanted()) void NativeBridge.openVideoRoom(id, token);
    return undefined;
  } catch (failure) {
    Log.error(`Video: ${Log.text(failure)}`);
    return notReached;
  }
}
