import { machineFormat } from "../../core/support/dates/dates";
import { wordsOf } from "../../core/support/texts/texts";
import { UnfinishedWork } from "../../core/unfinished/UnfinishedWork";
import { Dispatch } from "../../dispatch/record/Dispatch";
import type { DispatchEditorProps } from "./DispatchEditorOptions";
import { olderDraft } from "./olderDraft";
import { blankState, type EditorState } from "./state/EditorState";

/** What of an editor comes back after an interruption. */
const keptParts = [
  "dispatch",
  "blocks",
  "base",
  "choices",
  "isDayChosen",
  "isTimeChosen",
  "features",
  "initialParticipants",
  "found",
  "theirs",
  "replaced",
] as const satisfies readonly (keyof EditorState)[];

type Draft = Pick<EditorState, (typeof keptParts)[number]>;

export const draftWork = (key: string) => new UnfinishedWork<Draft>("dispatch", key);

/** The same opening of an editor finds the same draft, whatever time of the day it is. */
export function draftKey({ id, unsent, opts }: Pick<DispatchEditorProps, "id" | "unsent" | "opts">): string {
  const date = opts?.date && machineFormat(opts.date);
  return JSON.stringify([id ?? unsent, id ? opts?.clone : { ...opts, date }]);
}

/** The state as text, without what only this page needs. */
export function draftText(state: EditorState): string {
  const kept = Object.fromEntries(keptParts.map((part) => [part, state[part]]));
  const blocks = state.blocks?.map((block) => ({ ...block, focus: undefined }));
  // A form that has just come says that it has filled in nothing: that is no change.
  const replaced = state.replaced?.length ? state.replaced : undefined;
  return JSON.stringify({ ...kept, blocks, replaced });
}

export function readDraft(key: string): { state: EditorState; writtenAt: number } | undefined {
  const kept = draftWork(key).read();
  if (!kept) return undefined;
  const dispatch = Object.assign(new Dispatch(), kept.content.dispatch);
  const trackerLoading = Boolean(dispatch.trackerId);
  return {
    writtenAt: kept.writtenAt,
    state: {
      ...blankState(),
      ...(kept.content.base ? kept.content : olderDraft(kept.content)),
      dispatch,
      trackerLoading,
      isContinued: true,
    },
  };
}

/** Its tracker and the beginning of its text, by which people know it again. */
export function draftName({ dispatch, blocks, tracker }: EditorState): string {
  const { body = "" } = Dispatch.toTransport({ materializedBlocks: [...(blocks ?? [])] });
  return [tracker?.name ?? dispatch.trackerName, wordsOf(body ?? "")].filter(Boolean).join(": ");
}
