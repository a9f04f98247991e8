import { FormattedMessage } from "react-intl";
import { safeParse } from "../../core/support/documents/safeParse";
import { unescapeHtml } from "../../core/support/texts/texts";
import { JoinMeetingButton } from "../../ui/embedded";
import type { Packet } from "../transport/Packet";

/** An invitation to a video meeting. */
export default function MeetingPacket({ packet }: { packet: Packet }) {
  const meeting = safeParse<{ meetingId?: string; text?: string }>(packet.payload);
  if (!meeting?.meetingId) {
    return <FormattedMessage id="chat.no-meeting" defaultMessage="Not a valid meeting" />;
  }
  const name = unescapeHtml(String(meeting.text ?? ""));
  return (
    <div className="chat-meeting">
      <div className="chat-meeting-title">{name}</div>
      <JoinMeetingButton meetingId={meeting.meetingId} name={name} />
    </div>
  );
}
