import { rememberLevel, writerFacts } from "../../../dispatch/address/writerFacts";
import { Tracker } from "../../../dispatch/trackers/Tracker";
import type { TrackerOptions } from "../../../dispatch/trackers/TrackerOptions";
import { TrackerService } from "../../../dispatch/trackers/TrackerService";
import { offersParticipants } from "../menu/choices";
import { type EditorState, type Features, isDateInHeader, withDispatch } from "./EditorState";

/** The member's choice also serves for the tracker's next dispatch. */
export function updateSecurity(state: EditorState, security: string): EditorState {
  const { trackerId } = state.dispatch;
  if (!trackerId) return state;
  rememberLevel(trackerId, security);
  const levels = { ...state.choices.levels, [trackerId]: security };
  return { ...state, choices: { ...state.choices, levels } };
}

/** Somebody chose another tracker, or none. Its options follow once it is loaded. */
export function trackerChosen(state: EditorState, trackerId?: string, given: Features = {}): EditorState {
  const features: Features = { ...state.features, tracker: trackerId ? "on" : "off" };
  // What a tracker said of the times goes with it, or they would stay hidden and be dropped.
  if (!trackerId) features.time = ownTimeFeature(state, given);
  return {
    ...withDispatch(state, { trackerId: trackerId ?? null, trackerName: null }),
    features,
    tracker: undefined,
    trackerOptions: undefined,
    remembered: undefined,
    trackerLoading: false,
    isContinued: false,
    replaced: undefined,
    // A post offers none; a tracker tells once it is there. Those of a stored dispatch take part already.
    initialParticipants: state.dispatch.id || trackerId ? state.initialParticipants : [],
  };
}

/** The tracker is there: from now on the dispatch has an address, and its tracker has a say in its times. */
export function trackerLoaded(state: EditorState, tracker: Tracker, hasGivenUser: boolean): EditorState {
  // Its form was only drawn again; what was chosen since must stay.
  if (state.tracker?.id === tracker.id) return state;
  if (tracker.id === new Tracker().id) return { ...state, tracker, trackerLoading: false };
  const trackerOptions = TrackerService.options(tracker);
  const { name, displayFormat } = tracker;
  const features: Features = { ...state.features, tracker: "on" };
  if (trackerOptions) {
    const asksForPeople = trackerOptions.userDirectory === "enabled" && !hasGivenUser && !state.isContinued;
    if (asksForPeople) features.users = "on";
    features.time = timeFeature(trackerOptions);
  }
  const { id, trackerName } = state.dispatch;
  // Only one that was just chosen has no name. What was written with it before can have participants from its page.
  const keepsParticipants = id || trackerName !== null || offersParticipants(trackerOptions ?? {});
  return {
    // Until it is sent, the entry is shown from what is known here.
    ...withDispatch(state, { trackerId: tracker.id, trackerName: name, displayFormat }),
    features,
    initialParticipants: keepsParticipants ? state.initialParticipants : [],
    tracker,
    trackerOptions: trackerOptions ?? {},
    remembered: writerFacts(tracker.id).remembered,
    trackerLoading: false,
  };
}

/** Without a tracker, only the page can hide them. */
function ownTimeFeature({ dispatch }: EditorState, given: Features) {
  if (isDateInHeader({ features: given })) return given.time;
  return dispatch.startTime ? "on" : "off";
}

function timeFeature({ dateConfig }: TrackerOptions): string {
  switch (dateConfig) {
    case "date-time":
      return "off";
    case "date-time-active":
      return "on";
    case "readonly":
      return "readonly";
    default:
      return "hidden";
  }
}
