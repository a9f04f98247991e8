import { useMemo, useSyncExternalStore } from "react";
import { EditedRecord } from "../../core/saving/EditedRecord";
import type { RecordDraft } from "../../core/saving/RecordDraft";
import type { AdminDataService } from "../../core/server/AdminDataService";
import { useLatest } from "../../core/support/state/useLatest";
import { useStableCallback } from "../../core/support/state/useStableCallback";
import { type AdminEntity, fetchEntity, placeOf, type ShownFields } from "./AdminEntity";
import { unlinkFiles } from "./unlinkFiles";

export type SelectedRecord = {
  /** Missing while it isn't known. */
  record?: EditedRecord<AdminEntity>;
  draft?: RecordDraft<AdminEntity>;
  /** "gone": somebody else has deleted it, and nothing was written that they didn't know of. */
  state: "none" | "loading" | "failed" | "gone" | "ready";
  /** Somebody else has deleted it. */
  isGone: boolean;
  retry: () => void;
};

const unheard = () => () => {};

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
  const handleSaved = useStableCallback((saved: AdminEntity, before: AdminEntity, org: string) => {
    void unlinkFiles(before, saved, org);
    onSaved?.(saved);
  });
  const record = useMemo(() => {
    if (typeof data !== "object") return undefined;
    const place = placeOf(model, data.id, page);
    return new EditedRecord(place, data, (...records) => handleSaved(...records, place.visit.org));
  }, [model, data, page, handleSaved]);
  const draft = useSyncExternalStore(record?.follow ?? unheard, () => record?.draft());
  const isGone = id !== undefined && (data === "gone" || draft?.isGone === true);
  if (!id) return { state: "none", isGone, retry };
  if (isGone && !draft?.isChanged) return { state: "gone", isGone, retry };
  if (!record) return { state: error ? "failed" : "loading", isGone, retry };
  return { record, draft, state: "ready", isGone, retry };
}
