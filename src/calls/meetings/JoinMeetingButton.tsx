import LaterPart from "../../ui/later/LaterPart";

export type JoinMeetingButtonProps = {
  meetingId: string;
  title?: string;
  start?: string | null;
  end?: string | null;
};

export default function JoinMeetingButton(_: JoinMeetingButtonProps) {
  return <LaterPart name="Joining the call" />;
}
