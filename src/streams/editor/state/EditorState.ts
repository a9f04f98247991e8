import { Dispatch } from "../../../dispatch/record/Dispatch";
import type { DispatchBlock } from "../../../dispatch/record/DispatchBlock";
import { DispatchLoadState } from "../../../dispatch/service/DispatchLoadState";
import type { FoundDispatch } from "../../../dispatch/service/dispatchSender";
import type { Tracker } from "../../../dispatch/trackers/Tracker";
import type { TrackerOptions } from "../../../dispatch/trackers/TrackerOptions";
import type { FeatureState } from "../DispatchEditorOptions";

export type Features = Partial<Record<string, FeatureState>>;
/** Somebody who takes part, and as what: a `DispatchAction`. */
export type Participant = { id: string; role: string };

/** All that one editor knows of the dispatch that is being written. */
export type EditorState = {
  readonly dispatch: Dispatch;
  /** The body as it was last written; none while nobody has touched it. */
  readonly blocks?: readonly DispatchBlock[];
  /** Whom the dispatch goes to; nobody means the signed-in person. */
  readonly recipients: readonly string[];
  readonly features: Features;
  /** The participants of a dispatch that the server doesn't have yet. */
  readonly initialParticipants: readonly Participant[];
  readonly tracker?: Tracker;
  readonly trackerOptions?: TrackerOptions;
  /** The tracker's form is not there yet, or the stored dispatch. */
  readonly trackerLoading: boolean;
  /** What the tracker suggests no longer counts: the dispatch has its own. */
  readonly kept: "nothing" | "security" | "all";
  /** How far a stored dispatch is loaded. */
  readonly step?: DispatchLoadState;
  /** A stored dispatch as it was when this writing began. */
  readonly found?: FoundDispatch;
  /** The stored dispatch by now, where somebody else changed what is written here. */
  readonly theirs?: Dispatch;
  /** The outbox has the dispatch, and the editor has done its work. */
  readonly completed: boolean;
  readonly isMenuOpen: boolean;
  readonly showData: boolean;
};

export const blankState = (): EditorState => ({
  dispatch: new Dispatch(),
  recipients: [],
  features: {},
  initialParticipants: [],
  trackerLoading: false,
  kept: "nothing",
  completed: false,
  isMenuOpen: false,
  showData: false,
});

/** The state with another version of the dispatch. */
export function withDispatch(state: EditorState, changes: Partial<Dispatch>): EditorState {
  return { ...state, dispatch: Object.assign(new Dispatch(), state.dispatch, changes) };
}

/** The date has its place in the top bar, not above the text. */
export const isDateInHeader = ({ features: { time } }: EditorState): boolean =>
  time === "hidden" || time === "readonly";

/** Only the tracker can say who may read an entry: nothing is sent before it has. */
export const canSave = ({ completed, step, trackerLoading, dispatch, tracker }: EditorState): boolean =>
  !completed &&
  step !== DispatchLoadState.Fetching &&
  !trackerLoading &&
  (!dispatch.trackerId || tracker !== undefined);
