import type { Dispatch } from "../../dispatch/record/Dispatch";
import type { DispatchActionEvent } from "../../dispatch/record/DispatchActionEvent";
import { DispatchAction } from "../../dispatch/service/DispatchAction";
import { DispatchEventState } from "../../dispatch/service/DispatchEventState";

const roles = [DispatchAction.Participant, DispatchAction.Organizer, DispatchAction.Leader];

/** Everybody who takes part, by name; somebody with two roles stands there twice. */
export function participantsOf(dispatch: Dispatch): DispatchActionEvent[] {
  return roles
    .flatMap((role) => DispatchEventState.eventFilter(dispatch, role))
    .sort((a, b) => (a.userName ?? "").localeCompare(b.userName ?? ""));
}
