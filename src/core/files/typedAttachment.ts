import type { AttachmentRecord } from "./AttachmentModel";
import { FileKinds } from "./FileKinds";

/** An attachment with the parts of its MIME type, by which screens choose how to show it. */
export type TypedAttachment<Record = Partial<AttachmentRecord>> = {
  record: Record;
  primary: string;
  secondary: string;
  isWellFormed: boolean;
};

export function typedAttachment<Record extends { contentType?: string | null }>(
  record: Record,
): TypedAttachment<Record> {
  const [primary, secondary, isWellFormed] = FileKinds.splitContentType(record.contentType);
  return { record, primary, secondary, isWellFormed };
}
