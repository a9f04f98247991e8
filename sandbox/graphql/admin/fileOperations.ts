/** Which stored files belong to what. */
import { randomUUID } from "node:crypto";
import { checkLink, Refusal } from "../../Refusal";
import type { AttachmentLink } from "../../records";
import type { Operations } from "../endpoint";

/**
 * These operations share one list, org.attachmentLinks, in which each entry ties an attachment to
 * an entity. An argument left out of the search narrows nothing, so a search without arguments
 * gives every link of the org.
 */
export const fileOperations: Operations = {
  findAttachmentsBy: ({ entityId, entityType }: Partial<AttachmentLink>, { org }) =>
    org.attachmentLinks.filter(
      (link) => (!entityId || link.entityId === entityId) && (!entityType || link.entityType === entityType),
    ),

  createAttachmentRelation(
    { attachmentId, entityId, entityType }: Omit<AttachmentLink, "id">,
    { org, platform },
  ) {
    // Attachments are kept for the whole platform, so their org is compared here. An unknown id
    // gives undefined, which is refused in the same way.
    if (platform.attachments.get(attachmentId)?.orgId !== org.id)
      throw new Refusal("The attachment is missing");
    checkLink(
      org.attachmentLinks.some((link) => link.attachmentId === attachmentId && link.entityId === entityId),
    );
    const id = randomUUID();
    org.attachmentLinks.push({ id, attachmentId, entityId, entityType });
    return { id, result: true, records: 1 };
  },

  deleteAttachmentRelation({ id }: { id: string }, { org }) {
    const left = org.attachmentLinks.filter((link) => link.id !== id);
    // The difference in length tells whether the id was found: 0 means that no link had it, which
    // is answered rather than thrown.
    const records = org.attachmentLinks.length - left.length;
    org.attachmentLinks = left;
    return records > 0 ? { result: true, records } : { result: false, records, error: "This link is gone" };
  },
};
