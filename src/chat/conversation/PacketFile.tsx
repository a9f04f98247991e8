/*
 * Draws a message's file from its outbox entry while there is one, and by the attachment id
 * afterwards. A picture goes through the same AttachmentTile at the same place in both cases, so
 * React updates that tile and doesn't mount another.
 */
import { LinearProgress } from "@mui/material";
import { withoutTurns } from "../../core/support/texts/texts";
import AttachmentTile from "../../ui/files/AttachmentTile";
import { AttachmentTileMode } from "../../ui/files/AttachmentTileMode";
import FaIcon from "../../ui/icons/FaIcon";
import type { Packet } from "../transport/Packet";

/** The file of a message. A picture stays the same one on its whole way to the server. */
export default function PacketFile({ packet }: { packet: Packet }) {
  const { attachmentId, contentType, sending } = packet;
  const file = sending?.files[0];
  // Empty once there is no outbox entry; the tile is drawn then, and neither the label nor the bar
  // needs a name.
  const name = withoutTurns(file?.file.name ?? "");
  return (
    <div className="chat-file">
      {!file || file.file.type.startsWith("image/") ? (
        <AttachmentTile
          id={file?.id ?? attachmentId}
          variant={AttachmentTileMode.Wrapped}
          contentType={contentType}
        />
      ) : (
        <span className="chat-file-name">
          <FaIcon icon="far fa-file" /> {name}
        </span>
      )}
      {file && !file.hasFailed && (
        <LinearProgress variant="determinate" value={file.progress} aria-label={name} />
      )}
    </div>
  );
}
