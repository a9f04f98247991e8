/*
 * Sends label changes through `act` and tells whether a dispatch has a label, putting this
 * device's changes before the labels it was read with.
 */
import { AppContext } from "../../core/server/AppContext";
import type { Dispatch } from "../record/Dispatch";
import { type ActionReply, act } from "./actionSender";
import { DispatchEventState } from "./DispatchEventState";

/**
 * `DispatchEventState` compares this same form with `materializedLabels`: label "7" becomes
 * "label:7". Both must change together.
 */
const eventOf = (labelId: string) => `label:${labelId}`;

/** Puts labels on dispatches. */
export class DispatchLabelModel {
  add(dispatchId: string, labelId: string): Promise<ActionReply> {
    return act({ mutation: "addDispatchLabel", dispatchId, labelId, event: eventOf(labelId) });
  }

  remove(dispatchId: string, labelId: string): Promise<ActionReply> {
    return act({ mutation: "removeDispatchLabel", dispatchId, labelId, event: eventOf(labelId) });
  }

  static hasLabel(labelId: string, dispatch: Partial<Dispatch>): boolean {
    const event = eventOf(labelId);
    // Must come first: `materializedLabels` may still hold a label that was removed here.
    if (DispatchEventState.wasDeleted(dispatch, event, AppContext.userId)) return false;
    return (
      DispatchEventState.userHasEvent(dispatch, event) ||
      (dispatch.materializedLabels ?? []).some((label) => label.labelId === labelId)
    );
  }
}
