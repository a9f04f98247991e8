import type { OutboxFile } from "../../core/outbox/OutboxFiles";
import type { DispatchEntry } from "./dispatchEntry";

export type DispatchAttachment = Partial<NonNullable<DispatchEntry["attachments"]>[number]>;

/** A file that is not stored yet, shown from the device as if it were. */
export function pickedAttachment({ id, file, address, pickedAt }: OutboxFile): DispatchAttachment {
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
