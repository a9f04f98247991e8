import { AttachmentRelationService } from "../../core/files/AttachmentRelationService";
import { Refusal } from "../../core/server/Refusal";
import { signedOut } from "../../core/server/sessionEvents";
import { Visit } from "../../core/server/Visit";
import { Log } from "../../core/support/Log";
import { Renewal } from "../../core/support/state/Renewal";
import { TabMap } from "../../core/support/storage/TabMap";
import type { AdminEntity } from "./AdminEntity";

/** The link of a file that left a record's documents. */
type Link = { relation: string; entityId: string; orgId: string };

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
  const present = relationsOf(saved);
  for (const relation of new Set([...relationsOf(before), ...present])) {
    const key = `${saved.id}/${relation}`;
    if (present.includes(relation)) due.delete(key);
    else due.set(key, { relation, entityId: saved.id, orgId });
  }
  return removals.start();
}

/** The links that attachment fields store with their files. One that was attached in another way stays attached. */
const relationsOf = (record: AdminEntity): readonly string[] =>
  Object.values(record).flatMap((text) =>
    typeof text === "string" ? [...text.matchAll(/"relation":\s*"([^"]+)"/g)].map(([, id]) => id!) : [],
  );

async function remove({ relation, entityId }: Link, service: AttachmentRelationService) {
  const { data } = await service.attachmentsByEntity(entityId);
  // The document of a copied record can still name the link of the first one.
  if (data.findAttachmentsBy?.some(({ id }) => id === relation)) await service.deleteAttachment(relation);
}
