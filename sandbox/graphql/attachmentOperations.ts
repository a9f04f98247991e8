/*
 * Takes an upload from its grant to a stored file, and answers for attachments and their links. A
 * client asks for a grant, has its upload requests signed under the grant's id, and then reports
 * the status. The steps share the attachment kept in platform.attachments: signing and status
 * changes need its uploader, while reading needs its organisation.
 */
import { Refusal } from "../Refusal";
import { grantUpload, signUploadRequest } from "../storage";
import { attachmentRecord } from "./dispatchOperations";
import type { Operations } from "./endpoint";

export const attachmentOperations: Operations = {
  requestUploadGrant: (file: { fileName: string; contentLength: number; contentType: string }, caller) =>
    grantUpload(caller, file),

  uploadSignRequest({ grantId, dateStamp, request }: Record<string, string>, { person, platform }) {
    const attachment = platform.attachments.get(grantId ?? "");
    // An unknown grant fails the same test as somebody else's. Once the status is "complete",
    // nothing more is signed for this upload.
    if (attachment?.userId !== person.id || attachment.asyncStatus === "complete") {
      return { dateStamp, signature: null, error: "grant", message: "This upload is not yours or has ended" };
    }
    return signUploadRequest(dateStamp ?? "", request ?? "");
  },

  updateAttachmentStatus({ id, status }: { id: string; status: string }, { person, platform }) {
    const attachment = platform.attachments.get(id);
    if (attachment?.userId !== person.id) throw new Refusal("This upload is not yours");
    // Only "complete" depends on the stored file; other statuses are taken as they come.
    if (status === "complete" && !platform.files.has(attachment.path))
      throw new Refusal("The file is not stored yet");
    Object.assign(attachment, { asyncStatus: status, updatedAt: new Date().toISOString() });
    return true;
  },

  attachment({ id }: { id: string }, { org, platform, origin }) {
    const attachment = platform.attachments.get(id);
    return attachment?.orgId === org.id ? attachmentRecord(attachment, origin) : null;
  },

  findAttachmentByEntity: ({ id }: { id: string }, { org }) =>
    org.attachmentLinks.filter(({ entityId }) => entityId === id),
};
