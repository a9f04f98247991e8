import { Visit } from "../../core/server/Visit";
import { notices } from "../../ui/notices/notices";
import { ChatDataSchema } from "../transport/ChatDataSchema";
import { SendQueue } from "../transport/SendQueue";

/** Makes a room for a video meeting, and invites the channel to it. */
export async function startMeeting(channel: string, title: string): Promise<void> {
  const visit = Visit.now();
  try {
    const { MeetingRoomService } = await import("../../calls/meetings/MeetingRoomService");
    const { data } = await visit.of(MeetingRoomService.Instance).createRoom(title);
    const meetingId = data?.createMeetingRoom?.id;
    if (!meetingId) throw new Error("The server made no room");
    SendQueue.send({
      visit,
      channel,
      msg: { text: title, schema: ChatDataSchema.Meeting, body: { meetingId } },
    });
  } catch (failure) {
    notices.fail(failure, { id: "meeting.failed", defaultMessage: "The meeting could not be started" });
  }
}
