import { AppContext } from "../../core/server/AppContext";
import { machineFormat } from "../../core/support/dates";
import { LocalStore } from "../../core/support/LocalStore";
import { StorageKeys } from "../../core/support/StorageKeys";
import { Util } from "../../core/support/Util";
import { Dispatch } from "../../dispatch/record/Dispatch";
import { withoutMissingFiles } from "./blocks/blockList";
import type { DispatchEditorProps } from "./DispatchEditorOptions";
import { blankState, type EditorState } from "./state/EditorState";

/** What of an editor comes back after an interruption. */
type Draft = Pick<EditorState, "dispatch" | "blocks" | "recipients" | "features" | "initialParticipants"> & {
  writtenAt: number;
};
type Drafts = Record<string, Draft>;

/** Who begins that many dispatches and ends none misses the oldest least. */
const mostDrafts = 20;

const readDrafts = (): Drafts =>
  Util.safeParse<Drafts>(LocalStore.Instance.getOrgItem(StorageKeys.editorDrafts), {}) ?? {};

const writeDrafts = (drafts: Drafts) =>
  LocalStore.Instance.setOrgItem(StorageKeys.editorDrafts, JSON.stringify(drafts));

/** How many dispatches somebody has begun in this org and not ended. */
export const countDrafts = (): number => Object.keys(readDrafts()).length;

/** The same opening of an editor finds the same draft, whatever time of the day it is. */
export function draftKey({ id, opts }: Pick<DispatchEditorProps, "id" | "opts">): string {
  const date = opts?.date && machineFormat(opts.date);
  return JSON.stringify([AppContext.userId, id, id ? opts?.clone : { ...opts, date }]);
}

/** The state as text, without what an interruption ends: a file that is not stored yet is gone with its page. */
export function draftText(state: EditorState): string {
  const { dispatch, blocks, recipients, features, initialParticipants } = state;
  return JSON.stringify({
    dispatch,
    blocks:
      blocks && withoutMissingFiles(blocks).map((block) => ({ ...block, file: undefined, focus: undefined })),
    recipients,
    features,
    initialParticipants,
  });
}

export function readDraft(key: string): { state: EditorState; writtenAt: number } | undefined {
  const draft = readDrafts()[key];
  if (!draft) return undefined;
  const { writtenAt, ...kept } = draft;
  const dispatch = Object.assign(new Dispatch(), kept.dispatch);
  const trackerLoading = Boolean(dispatch.trackerId);
  return { writtenAt, state: { ...blankState(), ...kept, dispatch, trackerLoading, kept: "all" } };
}

export function writeDraft(key: string, text: string): void {
  const drafts = Object.entries({ ...readDrafts(), [key]: { ...JSON.parse(text), writtenAt: Date.now() } });
  drafts.sort(([, one], [, other]) => other.writtenAt - one.writtenAt);
  writeDrafts(Object.fromEntries(drafts.slice(0, mostDrafts)));
}

export function removeDraft(key: string): void {
  const { [key]: removed, ...others } = readDrafts();
  if (removed) writeDrafts(others);
}
