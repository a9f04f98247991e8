import type { AttachmentRecord } from "../../core/files/AttachmentModel";
import { attachmentCache } from "../../core/files/attachmentCache";
import { FileKinds } from "../../core/files/FileKinds";
import { loadAttachment } from "../../core/files/loadAttachment";
import { useLatest } from "../../core/support/useLatest";

export type LoadedAttachment = {
  record: AttachmentRecord;
  /** The parts of its MIME type. */
  primary: string;
  secondary: string;
  isWellFormed: boolean;
};

/** The attachment of that id. One that was read lately is there at once. */
export function useAttachment(id?: string | null) {
  const { data, error, retry } = useLatest(() => (id ? loadAttachment(id) : undefined), [id]);
  const record = data ?? (id ? attachmentCache.get(id) : undefined);
  const [primary, secondary, isWellFormed] = FileKinds.splitContentType(record?.contentType);
  const loaded: LoadedAttachment | undefined = record && { record, primary, secondary, isWellFormed };
  return { loaded, error, retry };
}
