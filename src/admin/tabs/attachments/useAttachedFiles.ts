import { AttachmentRelationService } from "../../../core/files/AttachmentRelationService";
import { PendingValues } from "../../../core/saving/PendingValues";
import { Visit } from "../../../core/server/Visit";
import { useStore } from "../../../core/support/state/Store";
import { useLatest } from "../../../core/support/state/useLatest";
import { notices } from "../../../ui/notices/notices";

type Listed = { entityId?: string; entityType?: string };

async function readRelations({ entityId, entityType }: Listed, visit = Visit.now()) {
  const found = await visit
    .of(AttachmentRelationService.Instance)
    .attachmentsByEntityType(entityId, entityType);
  return found.data?.findAttachmentsBy ?? [];
}

/** Which files are attached, until somebody removes them. The files themselves stay. */
const attachedFiles = new PendingValues<boolean, readonly [relationId: string, entityId: string]>({
  name: "attached files",
  read: async ([relationId, entityId], visit) =>
    (await readRelations({ entityId }, visit)).some(({ id }) => id === relationId),
  write: ([relationId], _value, _now, visit) =>
    visit.of(AttachmentRelationService.Instance).deleteAttachment(relationId),
  tell: (failure) =>
    notices.fail(failure, {
      id: "admin.files.not-removed",
      defaultMessage: "The file could not be removed. Please try again.",
    }),
});

/** The relations between stored files and the entities that are asked for. */
export function useAttachedFiles({ entityId, entityType }: Listed) {
  const { data, ...relations } = useLatest(async () => {
    const askedAt = performance.now();
    return { files: await readRelations({ entityId, entityType }), askedAt };
  }, [entityId, entityType]);
  useStore(attachedFiles);

  type Relation = Awaited<ReturnType<typeof readRelations>>[number];
  const idsOf = (relation: Relation) => [relation.id!, relation.entityId!] as const;
  const isAttached = (relation: Relation) =>
    attachedFiles.since(data?.askedAt ?? 0, idsOf(relation))?.value ?? true;
  return {
    relations: { ...relations, data: data?.files.filter(isAttached) },
    remove: (relation: Relation) => attachedFiles.press({ ids: idsOf(relation), from: true, to: false }),
  };
}
