import { CircularProgress, Fade, IconButton } from "@mui/material";
import { useIntl } from "react-intl";
import { AttachmentKind } from "../../../core/files/AttachmentKind";
import { FileKinds } from "../../../core/files/FileKinds";
import { withoutTurns } from "../../../core/support/texts/texts";
import FileAttachmentRow from "../../../ui/files/FileAttachmentRow";
import LocalImagePreview from "../../../ui/files/LocalImagePreview";
import FaIcon from "../../../ui/icons/FaIcon";

type AttachmentUploadPreviewProps = { file: File; uploading?: boolean; onRemove?: () => void };

/** A picked file, shown from the device before others can see it. */
export default function AttachmentUploadPreview({ file, uploading, onRemove }: AttachmentUploadPreviewProps) {
  const { formatMessage } = useIntl();
  const name = withoutTurns(file.name);
  const [kind] = FileKinds.splitContentType(file.type);
  const row = { name, contentType: file.type, length: file.size };
  if (kind !== AttachmentKind.Image && kind !== AttachmentKind.Video) {
    return <FileAttachmentRow {...row} onDelete={onRemove} />;
  }
  return (
    <Fade in appear timeout={800}>
      <div className="editor-preview">
        {kind === AttachmentKind.Image ? (
          <LocalImagePreview
            file={file}
            contentType={file.type}
            width="100%"
            maxHeight={380}
            otherwise={<FileAttachmentRow {...row} />}
          />
        ) : (
          <div className="editor-preview-video">
            <FaIcon icon="fal fa-video" />
            <span dir="auto">{name}</span>
          </div>
        )}
        {uploading && (
          <CircularProgress
            size={28}
            color="inherit"
            className="editor-preview-progress"
            aria-label={formatMessage({ id: "loading", defaultMessage: "Loading" })}
          />
        )}
        {onRemove && (
          <IconButton
            className="editor-preview-remove"
            aria-label={formatMessage({ id: "attachment.remove", defaultMessage: "Remove attachment" })}
            onClick={onRemove}
          >
            <FaIcon icon="fal fa-times" />
          </IconButton>
        )}
      </div>
    </Fade>
  );
}
