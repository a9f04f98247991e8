import { useMemo } from "react";
import type { AdminDataService } from "../../core/server/AdminDataService";
import { useLatest } from "../../core/support/useLatest";
import { useStableCallback } from "../../core/support/useStableCallback";
import { type AdminEntity, fetchEntity } from "./AdminEntity";
import { EditedRecord } from "./EditedRecord";

export type SelectedRecord = {
  /** Missing while it isn't known. */
  record?: EditedRecord;
  /** "gone": somebody else has deleted it. */
  state: "none" | "loading" | "failed" | "gone" | "ready";
  retry: () => void;
};

export function useSelectedRecord(
  model: AdminDataService,
  id: string | undefined,
  onSaved?: (record: AdminEntity) => void,
): SelectedRecord {
  const { data, error, retry } = useLatest(
    async () => (id ? ((await fetchEntity(model, id)) ?? "gone") : undefined),
    [model, id],
  );
  const handleSaved = useStableCallback(onSaved);
  const record = useMemo(
    () => (typeof data === "object" ? new EditedRecord(model, data, handleSaved) : undefined),
    [model, data, handleSaved],
  );
  const known = typeof data === "object" ? "ready" : (data ?? (error ? "failed" : "loading"));
  return { record, state: id ? known : "none", retry };
}
