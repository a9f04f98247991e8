/*
 * Renders one list item for a picked file: an icon and the name, cut off with an ellipsis when too
 * long, then a preview made from the local file, then its size.
 */
import { Box } from "@mui/material";
import { FileKinds } from "../../core/files/FileKinds";
import { formatNumber } from "../../core/support/numbers/numbers";
import { withoutTurns } from "../../core/support/texts/texts";
import FaIcon from "../icons/FaIcon";
import LocalImagePreview from "./LocalImagePreview";

/** A picked file that waits for approval. */
export default function UploadFileRow({ file }: { file: File }) {
  // The icon lookup, the tooltip and the visible text share this one value, so the kind that the
  // icon shows belongs to the name that is read.
  const name = withoutTurns(file.name);
  return (
    <Box
      component="li"
      sx={{ py: 1.5, borderBottom: 1, borderColor: "divider", "&:last-child": { border: 0 } }}
    >
      <Box sx={{ display: "flex", alignItems: "center", gap: 1, mb: 1 }}>
        <FaIcon icon={FileKinds.iconFromFileInfo(file.type, name)} className="text-muted" />
        <Box title={name} sx={{ overflow: "hidden", textOverflow: "ellipsis", whiteSpace: "nowrap" }}>
          {name}
        </Box>
      </Box>
      <LocalImagePreview file={file} contentType={file.type} />
      <Box className="text-muted" sx={{ textAlign: "end", typography: "body2" }}>
        {formatNumber(file.size, "0.0 b")}
      </Box>
    </Box>
  );
}
