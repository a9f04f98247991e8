/*
 * Draws the attachments after the first: pictures together as squares, then videos and other files
 * in their own order. Of picture A, file B, picture C and video D, it shows C among the pictures,
 * and below them B and D.
 */
import { AttachmentKind } from "../../core/files/AttachmentKind";
import { typedAttachment } from "../../core/files/typedAttachment";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import AttachmentFile from "../../ui/files/AttachmentFile";
import AttachmentImage from "../../ui/files/AttachmentImage";
import AttachmentVideo from "../../ui/files/AttachmentVideo";

/** The attachments of a body without blocks. The first one stands above its text already. */
export default function DispatchAttachmentList({ dispatch }: { dispatch: Dispatch }) {
  // With one attachment or none, the slice leaves nothing and the component draws nothing.
  // Dispatches with materialized blocks are left out as well, whatever their number of
  // attachments.
  const attachments = (dispatch.attachments ?? []).slice(1).map(typedAttachment);
  if (dispatch.materializedBlocks || attachments.length === 0) return null;
  const isImage = ({ primary }: { primary: string }) => primary === AttachmentKind.Image;
  return (
    <>
      <div className="detail-pictures">
        {attachments.filter(isImage).map(({ record }) => (
          <AttachmentImage key={record.id} attachment={record} opts={{ square: true }} />
        ))}
      </div>
      {attachments
        .filter((attachment) => !isImage(attachment))
        .map(({ record, primary }) =>
          primary === AttachmentKind.Video ? (
            <AttachmentVideo key={record.id} attachment={record} />
          ) : (
            <AttachmentFile key={record.id} attachment={record} contentPrimary={primary} />
          ),
        )}
    </>
  );
}
