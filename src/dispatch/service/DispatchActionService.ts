/*
 * Turns what people do to a dispatch into messages for `act` and hands back its reply. Two methods
 * name the user concerned, two leave the user out; `add` alone first consults the local overlay.
 */
import { instanceOf } from "../../core/server/instanceOf";
import { type ActionReply, act } from "./actionSender";
import { DispatchEventState } from "./DispatchEventState";

/** Likes, answers, participants: what people do to a dispatch. */
export class DispatchActionService {
  static get Instance(): DispatchActionService {
    return instanceOf(DispatchActionService);
  }

  add(dispatchId: string, event: string, payload?: string, org?: string): Promise<ActionReply> {
    // Without a payload the earlier one is sent again: after "yes", a bare "answer" stays "yes".
    // As just the id is passed, the lookup finds changes made on this device, not listed actions;
    // a removal yields none.
    const earlier = DispatchEventState.userEvent({ id: dispatchId }, event)?.payload ?? undefined;
    return act({ mutation: "addAction", dispatchId, event, payload: payload || earlier, org });
  }

  addForUser(
    dispatchId: string,
    userId: string,
    event: string,
    payload?: string,
    org?: string,
  ): Promise<ActionReply> {
    return act({ mutation: "addUserAction", dispatchId, userId, event, payload, org });
  }

  removeForUser(dispatchId: string, userId: string, event: string): Promise<ActionReply> {
    return act({ mutation: "removeUserAction", dispatchId, userId, event });
  }

  remove(dispatchId: string, event: string): Promise<ActionReply> {
    return act({ mutation: "removeAction", dispatchId, event });
  }
}
