import type { EditorState } from "./state/EditorState";
import { baseOf } from "./state/startState";

/** Versions until 3.0 kept no choices: the address stood in the dispatch, whoever had put it there. */
export type OlderDraft = Pick<EditorState, "dispatch" | "found"> & { recipients?: readonly string[] };

export function olderDraft<Draft extends OlderDraft>({ recipients = [], ...draft }: Draft) {
  const { dispatch, found } = draft;
  const { trackerId = null, trackerName, swimlaneId, security, taskState } = dispatch;
  const people = recipients.length > 0 ? recipients : undefined;
  const isSettled = !trackerId || Boolean(trackerName);
  if (!found) {
    // No level meant that nobody had decided yet, or that the org reads it: its tracker knows.
    const base = { ...baseOf(dispatch), people, level: security ?? undefined };
    return {
      ...draft,
      base: { ...base, ...(isSettled && { settledFor: trackerId }) },
      choices: {},
      isDayChosen: true,
    };
  }
  const choices = {
    people,
    ...((swimlaneId ?? null) !== (found.swimlaneId ?? null) && {
      lane: { id: swimlaneId ?? null, under: trackerId },
    }),
    ...(trackerId && security && security !== found.security && { levels: { [trackerId]: security } }),
    ...((taskState ?? null) !== (found.taskState ?? null) && { response: taskState ?? null }),
  };
  const base = { ...baseOf({ ...dispatch, ...found } as typeof dispatch), isStored: true };
  return { ...draft, base: { ...base, settledFor: found.trackerId ?? null }, choices, isDayChosen: true };
}
