import { useState } from "react";
import { Log } from "../../core/support/Log";
import type { RecordDraft } from "../frame/RecordDraft";

/** Saves the record from a tab, which says beside its button when the server refused. */
export function useDraftSave(draft: RecordDraft) {
  const [hasFailed, setFailed] = useState(false);

  async function save(changes?: Readonly<Record<string, unknown>>): Promise<void> {
    if (draft.isSaving) return;
    try {
      await draft.save(changes);
      setFailed(false);
    } catch (failure) {
      Log.error(failure);
      setFailed(true);
    }
  }

  return { save, hasFailed };
}
