import type { DispatchCluster } from "./DispatchClusterUserModel";
import { toWire } from "./scheduleOptions";

/** A schedule in an editor. */
type ScheduleDraft = {
  schedule?: DispatchCluster | null;
  isChanged: boolean;
  /** What this editor sent, to know it again when it comes back from the server. */
  sent: readonly string[];
};

/** Starts with the stored schedule, and with what somebody had changed of it before they left. */
export function startDraft(stored?: DispatchCluster | null, edits?: Partial<DispatchCluster>): ScheduleDraft {
  const schedule = stored && edits ? { ...stored, ...edits } : stored;
  return { schedule, isChanged: contentOf(schedule) !== contentOf(stored), sent: [] };
}

/** All that editors change of a schedule, without what the server adds to it. */
export function contentOf(schedule?: DispatchCluster | null): string {
  if (!schedule) return "";
  const { id, name, status, tz, startDate, endDate, entityKind, entityId, trackerId, entries } = schedule;
  const values = [id, name, status, tz, startDate, endDate, entityKind, entityId, trackerId];
  const slots = (entries ?? []).map((entry) =>
    [entry.id, entry.body, entry.startTime, entry.endTime, entry.dayMask].join(),
  );
  return JSON.stringify([...values.map((value) => value || ""), toWire(schedule).options, slots.sort()]);
}

/**
 * Takes a newer record. What was changed here since is lost then, except when the record is only what this very
 * editor saved a moment ago.
 */
export function takeNewer(draft: ScheduleDraft, schedule?: DispatchCluster | null): ScheduleDraft {
  const content = contentOf(schedule);
  if (draft.isChanged && draft.sent.includes(content)) return draft;
  return { ...draft, schedule, isChanged: false };
}
