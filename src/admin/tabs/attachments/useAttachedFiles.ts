import { useCallback } from "react";
import { AttachmentRelationService } from "../../../core/files/AttachmentRelationService";
import { ensureGone } from "../../../core/saving/ensure";
import { useLatest } from "../../../core/support/state/useLatest";
import { notices } from "../../../ui/notices/notices";

/** The relations between stored files and the entities that are asked for. */
export function useAttachedFiles({ entityId, entityType }: { entityId?: string; entityType?: string }) {
  const service = AttachmentRelationService.Instance;
  const read = useCallback(async () => {
    const found = await service.attachmentsByEntityType(entityId, entityType);
    return found.data?.findAttachmentsBy ?? [];
  }, [entityId, entityType]);
  const relations = useLatest(read, [read]);
  const { retry } = relations;

  /** The file itself stays. */
  const remove = useCallback(
    async (relationId: string) => {
      const isThere = async () => (await read()).some(({ id }) => id === relationId);
      await ensureGone(() => service.deleteAttachment(relationId), isThere).catch((failure) =>
        notices.fail(failure, {
          id: "admin.files.not-removed",
          defaultMessage: "The file could not be removed. Please try again.",
        }),
      );
      retry();
    },
    [read, retry],
  );

  return { relations, remove };
}
