import { SessionService } from "../../../core/server/SessionService";
import { LocalStore } from "../../../core/support/storage/LocalStore";
import type { Dispatch } from "../../../dispatch/record/Dispatch";
import { Tracker } from "../../../dispatch/trackers/Tracker";
import type { TrackerOptions } from "../../../dispatch/trackers/TrackerOptions";
import type { TrackerSchema } from "../../../dispatch/trackers/TrackerSchema";
import { TrackerService } from "../../../dispatch/trackers/TrackerService";
import { type EditorState, type Features, withDispatch } from "./EditorState";

/** Where the privacy that a member chose last for a tracker is kept. */
const securityKey = (trackerId: string) => `tracker:${trackerId}:security`;

/** The member's choice also serves for the tracker's next dispatch. */
export function updateSecurity(state: EditorState, security: string): EditorState {
  const { trackerId } = state.dispatch;
  if (trackerId) LocalStore.Instance.setOrgItem(securityKey(trackerId), security);
  return withDispatch(state, { security });
}

function suggestedSecurity(trackerId: string, options?: TrackerOptions): string | undefined {
  const setting = options?.security?.setting;
  if (!setting || setting === "disabled") return setting;
  return LocalStore.Instance.getOrgItem(securityKey(trackerId), setting);
}

/** Somebody chose another tracker, or none. Its options follow once it is loaded. */
export function trackerChosen(state: EditorState, trackerId?: string): EditorState {
  return {
    ...withDispatch(state, { trackerId: trackerId ?? null, trackerName: null, security: null }),
    features: { ...state.features, tracker: trackerId ? "on" : "off" },
    tracker: undefined,
    trackerOptions: undefined,
    trackerLoading: false,
    kept: "nothing",
  };
}

/** The tracker is there: it has a say in who reads the dispatch, who it goes to, its times and what it asks for. */
export function trackerLoaded(
  state: EditorState,
  tracker: Tracker,
  schema: TrackerSchema | undefined,
  hasGivenUser: boolean,
): EditorState {
  // Its form was only drawn again; what was chosen since must stay.
  if (state.tracker?.id === tracker.id) return state;
  if (tracker.id === new Tracker().id) {
    // The org has no such tracker any more. The server would never take a new dispatch with it.
    const kept = state.dispatch.id ? state : withDispatch(state, { trackerId: null });
    return { ...kept, tracker, trackerLoading: false };
  }
  const trackerOptions = TrackerService.options(tracker);
  const { name, displayFormat } = tracker;
  // Until it is sent, the entry is shown from what is known here.
  const changes: Partial<Dispatch> = { trackerId: tracker.id, trackerName: name, displayFormat };
  const features: Features = { ...state.features, tracker: "on" };
  if (state.kept === "nothing") changes.security = suggestedSecurity(tracker.id, schema?.$options) ?? null;
  if (trackerOptions) {
    if (state.kept !== "all") applyChoices(state.dispatch, trackerOptions, hasGivenUser, changes, features);
    features.time = timeFeature(trackerOptions);
  }
  return {
    ...withDispatch(state, changes),
    // Whoever reads the swimlane reads the dispatch: one for each recipient would stand there several times.
    recipients: changes.swimlaneId ? [] : state.recipients,
    features,
    tracker,
    trackerOptions: trackerOptions ?? {},
    trackerLoading: false,
  };
}

function applyChoices(
  dispatch: Dispatch,
  options: TrackerOptions,
  hasGivenUser: boolean,
  changes: Partial<Dispatch>,
  features: Features,
): void {
  if (options.userDirectory === "enabled" && !hasGivenUser) features.users = "on";
  if (options.requireResponse === "enabled" && options.requireResponseApply && !dispatch.taskState) {
    changes.taskState = options.requireResponseApply;
    changes.taskTracker = options.requireResponseTracker;
    features.response = "on";
  }
  if (options.swimlaneSelection === "selected" && options.swimlaneApply) {
    features.swimlane = "on";
    const lane = SessionService.Instance.getSwimlaneList().find(
      ({ handle }) => handle === options.swimlaneApply,
    );
    if (lane) changes.swimlaneId = lane.id;
  }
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
