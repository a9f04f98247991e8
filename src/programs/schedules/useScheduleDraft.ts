import { useState } from "react";
import { Log } from "../../core/support/Log";
import { useStableCallback } from "../../core/support/useStableCallback";
import { saveByKey } from "../../ui/components/saveByKey";
import type { DispatchCluster } from "./DispatchClusterUserModel";
import { contentOf, startDraft, takeNewer } from "./scheduleDraft";
import { toWire } from "./scheduleOptions";

export type ScheduleHost = {
  view?: DispatchCluster | null;
  /** Sends the whole schedule. */
  save: (schedule: DispatchCluster) => Promise<unknown>;
  notifyChange?: () => void;
};

type Edit = (schedule: DispatchCluster) => DispatchCluster;

/** The host's schedule while it is edited, from `edits` on that were kept of it. */
export function useScheduleDraft(host: ScheduleHost, edits?: Partial<DispatchCluster>) {
  const { view, save, notifyChange } = host;
  const version = [view?.id, view?.updatedAt].join();
  const [held, setHeld] = useState(() => ({ version, draft: startDraft(view, edits) }));
  const [isSending, setSending] = useState(false);
  const [hasFailed, setFailed] = useState(false);
  let { draft } = held;
  if (held.version !== version) {
    draft = takeNewer(draft, view);
    setHeld({ version, draft });
  }

  const update = (next: (draft: typeof held.draft) => Partial<typeof held.draft>) =>
    setHeld((now) => ({ ...now, draft: { ...now.draft, ...next(now.draft) } }));

  const change = (edit: Edit) =>
    update(({ schedule }) => (schedule ? { schedule: edit(schedule), isChanged: true } : {}));

  const store = useStableCallback(async (edit?: Edit) => {
    if (!draft.schedule) return;
    const schedule = toWire(edit ? edit(draft.schedule) : draft.schedule);
    update(({ sent }) => ({ schedule, isChanged: true, sent: [...sent, contentOf(schedule)] }));
    setSending(true);
    try {
      await save(schedule);
      // What was changed while it was on its way is still to be saved.
      update((now) => ({ isChanged: now.isChanged && now.schedule !== schedule }));
      setFailed(false);
      notifyChange?.();
    } catch (failure) {
      Log.error(failure);
      setFailed(true);
    }
    setSending(false);
  });
  const canSave = draft.isChanged && !isSending;

  return {
    schedule: draft.schedule,
    isChanged: draft.isChanged,
    isSending,
    hasFailed,
    canSave,
    change,
    store,
    startOver: () =>
      update(({ schedule }) => startDraft(view && { ...view, entries: schedule?.entries ?? view.entries })),
    saveByKey: saveByKey(() => canSave && store()),
  };
}

export type EditedSchedule = ReturnType<typeof useScheduleDraft>;
