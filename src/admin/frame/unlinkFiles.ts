import { AttachmentRelationService } from "../../core/files/AttachmentRelationService";
import { Refusal } from "../../core/server/Refusal";
import { signedOut } from "../../core/server/sessionEvents";
import { Visit } from "../../core/server/Visit";
import { Log } from "../../core/support/Log";
import { Renewal } from "../../core/support/state/Renewal";
import { TabMap } from "../../core/support/storage/TabMap";
import type { AdminEntity } from "./AdminEntity";

/** A file that left a record's documents. */
type Link = { file: string; entityId: string; orgId: string };

/** What the server hasn't been told yet. */
const due = new TabMap<Link>("unlinkedFiles");
signedOut.listen(() => due.clear());

const removals = new Renewal(async () => {
  for (const [key, link] of [...due]) {
    await remove(link, Visit.in(link.orgId).of(AttachmentRelationService.Instance)).catch((failure) => {
      if (!(failure instanceof Refusal)) throw failure;
      Log.error(failure);
    });
    if (due.get(key) === link) due.delete(key);
  }
});
void removals.start();

/** Takes the files off a record that a save removed from its documents: until then, somebody could discard that. */
export function unlinkFiles(before: AdminEntity, saved: AdminEntity, orgId: string): Promise<void> {
  const present = filesOf(saved);
  for (const file of new Set([...filesOf(before), ...present])) {
    const key = `${saved.id}/${file}`;
    if (present.includes(file)) due.delete(key);
    else due.set(key, { file, entityId: saved.id, orgId });
  }
  return removals.start();
}

/** The files that the record's documents refer to, as attachment fields store them. */
const filesOf = (record: AdminEntity): readonly string[] =>
  Object.values(record).flatMap((text) =>
    typeof text === "string" ? [...text.matchAll(/"attachment":\s*"([^"]+)"/g)].map(([, id]) => id!) : [],
  );

async function remove({ file, entityId }: Link, service: AttachmentRelationService) {
  const { data } = await service.attachmentsByEntity(entityId);
  const found = (data.findAttachmentsBy ?? []).filter(({ attachmentId }) => attachmentId === file);
  for (const { id } of found) await service.deleteAttachment(id!);
}
