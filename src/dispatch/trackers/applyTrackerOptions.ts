/*
 * Changes the given entry in place, by the options of its tracker.
 */
import { SessionService } from "../../core/server/SessionService";
import type { Dispatch } from "../record/Dispatch";
import type { Tracker } from "./Tracker";
import { TrackerService } from "./TrackerService";

/** Gives a new entry the response and the swimlane that its tracker asks for. */
export function applyTrackerOptions(dispatch: Dispatch, tracker: Tracker): void {
  const options = TrackerService.options(tracker);
  if (options?.requireResponse === "enabled" && options.requireResponseApply) {
    // A taskState that the entry already has is kept.
    dispatch.taskState ||= options.requireResponseApply;
  }
  if (options?.swimlaneSelection === "selected" && options.swimlaneApply) {
    const swimlane = SessionService.Instance.getSwimlaneList().find(
      ({ handle }) => handle === options.swimlaneApply,
    );
    // A found swimlane replaces the one the entry had; a handle that isn't in the session's list
    // leaves it as it was.
    if (swimlane) dispatch.swimlaneId = swimlane.id;
  }
}
