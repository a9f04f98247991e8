import { IconButton, Link } from "@mui/material";
import { useIntl } from "react-intl";
import { formatNumber } from "../../../core/support/numbers";
import { withoutTurns } from "../../../core/support/texts";
import FaIcon from "../../../ui/components/FaIcon";
import { useAttachment } from "../../../ui/files/useAttachment";

type AttachedFileProps = { attachmentId?: string | null; onRemove: () => Promise<void> };

/** The cells of a file in the table of files. */
export default function AttachedFile({ attachmentId, onRemove }: AttachedFileProps) {
  const { formatMessage } = useIntl();
  const file = useAttachment(attachmentId).loaded?.record;
  const name = withoutTurns(file?.displayName || "---");
  return (
    <>
      <td>
        {file?.url ? (
          <Link href={file.url} target="_blank" rel="noopener noreferrer">
            {name}
          </Link>
        ) : (
          name
        )}
      </td>
      <td>{file?.contentType}</td>
      <td>{formatNumber(file?.contentLength ?? 0, "0.0 b")}</td>
      <td>
        <IconButton
          size="small"
          color="error"
          aria-label={formatMessage({ id: "admin.files.remove", defaultMessage: "Remove {name}" }, { name })}
          onClick={onRemove}
        >
          <FaIcon icon="times" />
        </IconButton>
      </td>
    </>
  );
}
