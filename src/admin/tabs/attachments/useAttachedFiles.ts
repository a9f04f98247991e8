import { useCallback } from "react";
import { AttachmentRelationService } from "../../../core/files/AttachmentRelationService";
import { useLatest } from "../../../core/support/useLatest";
import { notices } from "../../../ui/components/notices";

/** The relations between stored files and the entities that are asked for. */
export function useAttachedFiles({ entityId, entityType }: { entityId?: string; entityType?: string }) {
  const relations = useLatest(async () => {
    const found = await AttachmentRelationService.Instance.attachmentsByEntityType(entityId, entityType);
    return found.data?.findAttachmentsBy ?? [];
  }, [entityId, entityType]);

  const { retry } = relations;

  /** The file itself stays. */
  const remove = useCallback(
    async (relationId: string) => {
      await AttachmentRelationService.Instance.deleteAttachment(relationId).catch((failure) =>
        notices.fail(failure, {
          id: "admin.files.not-removed",
          defaultMessage: "The file could not be removed. Please try again.",
        }),
      );
      retry();
    },
    [retry],
  );

  return { relations, remove };
}
