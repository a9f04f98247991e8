import { Link } from "@mui/material";
import { formatNumber } from "../../../core/support/numbers/numbers";
import { withoutTurns } from "../../../core/support/texts/texts";
import { useAttachment } from "../../../ui/files/useAttachment";
import RemoveButton from "../../../ui/forms/RemoveButton";

type AttachedFileProps = { attachmentId?: string | null; onRemove: () => void };

/** The cells of a file in the table of files. */
export default function AttachedFile({ attachmentId, onRemove }: AttachedFileProps) {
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
        <RemoveButton size="small" onRemove={onRemove} />
      </td>
    </>
  );
}
