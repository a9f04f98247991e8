import type { AttachmentRecord } from "../files/AttachmentModel";
import type { OutboxFile } from "./OutboxFiles";

/** A file that is not stored yet, shown from the device as if it were. */
export function pickedAttachment({ id, file, address, pickedAt }: OutboxFile): Partial<AttachmentRecord> {
  const at = new Date(pickedAt).toISOString();
  return {
    id,
    fileName: file.name,
    displayName: file.name,
    contentType: file.type,
    contentLength: file.size,
    url: address,
    createdAt: at,
    updatedAt: at,
  };
}
