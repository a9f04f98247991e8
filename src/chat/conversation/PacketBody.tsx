/*
 * Chooses the single view that a message gets: the first check that holds decides, from the
 * payload's schema over a file and a translation down to the text as written.
 */
import { FormattedMessage } from "react-intl";
import RichTextView from "../../ui/text/RichTextView";
import { ChatDataSchema } from "../transport/ChatDataSchema";
import type { Packet } from "../transport/Packet";
import type { ChatPanel } from "./ChatPanel";
import DispatchPacket from "./DispatchPacket";
import MeetingPacket from "./MeetingPacket";
import PacketFile from "./PacketFile";
import type { TranslationResult } from "./TranslateService";

type Props = {
  packet: Packet;
  panel: ChatPanel;
  translation?: TranslationResult;
};

/** What a message says or shows. */
export default function PacketBody({ packet, panel, translation }: Props) {
  const { payloadSchema, attachmentId, body, sending } = packet;
  // The schema is asked first, so a dispatch or a meeting that also has a body or a file doesn't
  // reach the checks below.
  if (payloadSchema === ChatDataSchema.Dispatch)
    return <DispatchPacket packet={packet} panel={panel} translated={translation?.text} />;
  if (payloadSchema === ChatDataSchema.Meeting) return <MeetingPacket packet={packet} />;
  // While a file is being sent the packet may have no attachment id, so the first file in sending
  // counts as well.
  if (attachmentId || sending?.files[0]) return <PacketFile packet={packet} />;
  if (translation) return <RichTextView text={translation.text} isTyped linebreak linkify />;
  if (body) return <RichTextView text={body} isTyped linebreak linkify zoomImages />;
  return <FormattedMessage id="chat.loading" defaultMessage="Loading ... " />;
}
