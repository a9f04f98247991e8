import AttachmentTile from "../../../ui/files/AttachmentTile";
import type { CellProps } from "../CellProps";

type AttachedFileSettings = { attachment?: { attachment?: string; id?: string } };

export default function MarkupAttachedFile({ cell: { attachment } }: CellProps<AttachedFileSettings>) {
  const id = attachment?.attachment || attachment?.id;
  return id ? <AttachmentTile id={id} /> : null;
}
