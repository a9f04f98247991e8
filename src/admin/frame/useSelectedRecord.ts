import { useMemo } from "react";
import { EditedRecord } from "../../core/saving/EditedRecord";
import type { AdminDataService } from "../../core/server/AdminDataService";
import { useLatest } from "../../core/support/useLatest";
import { useStableCallback } from "../../core/support/useStableCallback";
import { type AdminEntity, fetchEntity, placeOf, type ShownFields } from "./AdminEntity";

export type SelectedRecord = {
  /** Missing while it isn't known. */
  record?: EditedRecord<AdminEntity>;
  /** "gone": somebody else has deleted it. */
  state: "none" | "loading" | "failed" | "gone" | "ready";
  retry: () => void;
};

export function useSelectedRecord(
  model: AdminDataService,
  id: string | undefined,
  page: ShownFields,
  onSaved?: (record: AdminEntity) => void,
): SelectedRecord {
  const { data, error, retry } = useLatest(
    async () => (id ? ((await fetchEntity(model, id)) ?? "gone") : undefined),
    [model, id],
  );
  const handleSaved = useStableCallback(onSaved);
  const record = useMemo(
    () =>
      typeof data === "object"
        ? new EditedRecord(placeOf(model, data.id, page), data, handleSaved)
        : undefined,
    [model, data, page, handleSaved],
  );
  const known = typeof data === "object" ? "ready" : (data ?? (error ? "failed" : "loading"));
  return { record, state: id ? known : "none", retry };
}
