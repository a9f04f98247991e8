import { FormattedMessage } from "react-intl";
import AttachmentTile from "../../ui/files/AttachmentTile";
import { AttachmentTileMode } from "../../ui/files/AttachmentTileMode";
import RichTextView from "../../ui/text/RichTextView";
import { ChatDataSchema } from "../transport/ChatDataSchema";
import type { Packet } from "../transport/Packet";
import type { ChatPanel } from "./ChatPanel";
import DispatchPacket from "./DispatchPacket";
import MeetingPacket from "./MeetingPacket";
import SendingFile from "./SendingFile";
import type { TranslationResult } from "./TranslateService";

type Props = {
  packet: Packet;
  panel: ChatPanel;
  translation?: TranslationResult;
};

/** What a message says or shows. */
export default function PacketBody({ packet, panel, translation }: Props) {
  const { payloadSchema, attachmentId, contentType, body, sending } = packet;
  if (payloadSchema === ChatDataSchema.Dispatch)
    return <DispatchPacket packet={packet} panel={panel} translated={translation?.text} />;
  if (payloadSchema === ChatDataSchema.Meeting) return <MeetingPacket packet={packet} />;
  if (sending?.files[0]) return <SendingFile {...sending.files[0]} />;
  if (attachmentId) {
    return (
      <AttachmentTile id={attachmentId} variant={AttachmentTileMode.Wrapped} contentType={contentType} />
    );
  }
  if (translation) return <RichTextView text={translation.text} isTyped linebreak linkify />;
  if (body) return <RichTextView text={body} isTyped linebreak linkify zoomImages />;
  return <FormattedMessage id="chat.loading" defaultMessage="Loading ... " />;
}
