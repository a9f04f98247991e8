import { AttachmentRelationService } from "../../core/files/AttachmentRelationService";
import { ensureGone } from "../../core/saving/ensure";
import type { AdminEntity } from "./AdminEntity";

/** The files that the record's documents refer to, as attachment fields store them. */
const filesOf = (record: AdminEntity): readonly string[] =>
  Object.values(record).flatMap((text) =>
    typeof text === "string" ? [...text.matchAll(/"attachment":\s*"([^"]+)"/g)].map(([, id]) => id!) : [],
  );

/** Attaches the files that a save brought into the record's documents, and takes off those that it removed. */
export async function linkFiles(before: AdminEntity, saved: AdminEntity, entityType: string): Promise<void> {
  const [former, present] = [new Set(filesOf(before)), new Set(filesOf(saved))];
  const { Instance } = AttachmentRelationService;
  const links = async () => (await Instance.attachmentsByEntity(saved.id)).data.findAttachmentsBy ?? [];

  for (const file of present) if (!former.has(file)) await Instance.addReleation(file, saved.id, entityType);

  const removed = [...former].filter((file) => !present.has(file));
  if (removed.length === 0) return;
  for (const { id, attachmentId } of await links()) {
    if (!removed.includes(attachmentId!)) continue;
    await ensureGone(
      () => Instance.deleteAttachment(id!),
      async () => (await links()).some((link) => link.id === id),
    );
  }
}
