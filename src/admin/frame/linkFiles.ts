import { AttachmentRelationService } from "../../core/files/AttachmentRelationService";
import { Refusal } from "../../core/server/Refusal";
import { signedOut } from "../../core/server/sessionEvents";
import { Visit } from "../../core/server/Visit";
import { Log } from "../../core/support/Log";
import { Renewal } from "../../core/support/state/Renewal";
import { TabMap } from "../../core/support/storage/TabMap";
import type { AdminEntity } from "./AdminEntity";

/** A file that came into a record's documents, or left them. */
type Link = { file: string; entityId: string; entityType: string; orgId: string; isUsed: boolean };

/** What the server hasn't been told yet. */
const due = new TabMap<Link>("fileLinks");
signedOut.listen(() => due.clear());

const links = new Renewal(async () => {
  for (const [key, link] of [...due]) {
    await store(link, Visit.in(link.orgId).of(AttachmentRelationService.Instance)).catch((failure) => {
      if (!(failure instanceof Refusal)) throw failure;
      Log.error(failure);
    });
    if (due.get(key) === link) due.delete(key);
  }
});
void links.start();

/** Attaches the files that a save brought into the record's documents, and takes off those that it removed. */
export function linkFiles(
  before: AdminEntity,
  saved: AdminEntity,
  entityType: string,
  orgId: string,
): Promise<void> {
  const [former, present] = [filesOf(before), filesOf(saved)];
  for (const file of new Set([...former, ...present])) {
    const isUsed = present.includes(file);
    if (isUsed === former.includes(file)) continue;
    due.set(`${saved.id}/${file}`, { file, entityId: saved.id, entityType, orgId, isUsed });
  }
  return links.start();
}

/** The files that the record's documents refer to, as attachment fields store them. */
const filesOf = (record: AdminEntity): readonly string[] =>
  Object.values(record).flatMap((text) =>
    typeof text === "string" ? [...text.matchAll(/"attachment":\s*"([^"]+)"/g)].map(([, id]) => id!) : [],
  );

async function store({ file, entityId, entityType, isUsed }: Link, service: AttachmentRelationService) {
  const { data } = await service.attachmentsByEntity(entityId);
  const found = (data.findAttachmentsBy ?? []).filter(({ attachmentId }) => attachmentId === file);
  if (!isUsed) for (const { id } of found) await service.deleteAttachment(id!);
  else if (found.length === 0) await service.addReleation(file, entityId, entityType);
}
