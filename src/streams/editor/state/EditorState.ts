import {
  type AddressBase,
  type AddressChoices,
  type EntryAddress,
  entryAddress,
  peopleOf,
} from "../../../dispatch/address/entryAddress";
import { optionsOf } from "../../../dispatch/address/newAddress";
import { writerFacts } from "../../../dispatch/address/writerFacts";
import type { ReplacedValues } from "../../../dispatch/form/useTrackerEntry";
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
  /** Where it goes as long as its author says nothing else, and what they have said: `addressOf` makes one of both. */
  readonly base: AddressBase;
  readonly choices: AddressChoices;
  /** Without it, an entry that is finished later is one of that later day. */
  readonly isDayChosen: boolean;
  /** Its author gave it times. Others come with the dispatch. */
  readonly isTimeChosen?: boolean;
  readonly features: Features;
  /** The participants of a dispatch that the server doesn't have yet. */
  readonly initialParticipants: readonly Participant[];
  readonly tracker?: Tracker;
  readonly trackerOptions?: TrackerOptions;
  /** The level chosen last for the tracker, as it was when its form came: another window may choose one since. */
  readonly remembered?: string;
  /** The tracker's form is not there yet, or the stored dispatch. */
  readonly trackerLoading: boolean;
  /** Somebody has filled in the chosen tracker's form before. */
  readonly isContinued: boolean;
  /** What stood in that form where something known about the writer was filled in. */
  readonly replaced?: ReplacedValues;
  /** Picked files are on their way into it. */
  readonly isReading?: boolean;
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
  base: {},
  choices: {},
  isDayChosen: false,
  features: {},
  initialParticipants: [],
  trackerLoading: false,
  isContinued: false,
  completed: false,
  isMenuOpen: false,
  showData: false,
});

/** The state with another version of the dispatch. */
export function withDispatch(state: EditorState, changes: Partial<Dispatch>): EditorState {
  return { ...state, dispatch: Object.assign(new Dispatch(), state.dispatch, changes) };
}

/** The menu is open, or what was chosen there stands in the place of the writing. */
export const isMenuInUse = ({ isMenuOpen, showData, features }: EditorState): boolean =>
  isMenuOpen || showData || features.users === "on" || features.participants === "on";

/** The date has its place in the top bar, not above the text. */
export const isDateInHeader = ({ features: { time } }: Pick<EditorState, "features">): boolean =>
  time === "hidden" || time === "readonly";

/** A new dispatch gets no times that its author has switched on and can't see any more. */
export const withoutHiddenTimes = (state: EditorState) =>
  state.isTimeChosen && isDateInHeader(state) ? { startTime: undefined, endTime: undefined } : {};

const factsOf = ({ base, choices, dispatch: { trackerId }, tracker, remembered }: EditorState) => ({
  ...writerFacts(),
  remembered,
  base,
  choices,
  trackerId,
  options: tracker && optionsOf(tracker),
});

/** Where the dispatch goes and who reads it: what is sent, and what the screen says. */
export const addressOf = (state: EditorState): EntryAddress => entryAddress(factsOf(state));

/** The people to show: nobody means the signed-in person. */
export function recipientsOf(state: EditorState): readonly string[] {
  const facts = factsOf(state);
  const address = entryAddress(facts);
  // Until its tracker is there, it stays in the lane that was chosen.
  const awaited = address.state === "waiting" && state.choices.lane?.id;
  if (awaited || (address.state === "ready" && address.lane)) return [];
  const people = peopleOf(facts);
  return state.choices.people?.length || people.join() !== facts.me ? people : [];
}

/** Only the tracker can say who may read an entry: nothing is sent before it has. */
export const canSave = (state: EditorState): boolean =>
  !state.completed &&
  !state.isReading &&
  state.step !== DispatchLoadState.Fetching &&
  !state.trackerLoading &&
  (!state.dispatch.trackerId || state.tracker !== undefined) &&
  addressOf(state).state === "ready";
