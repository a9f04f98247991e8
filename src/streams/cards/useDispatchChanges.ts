import { useReducer } from "react";
import { EventBus } from "../../core/support/events/EventBus";
import { useBusEvent } from "../../core/support/events/useBusEvent";

/** Draws the component again when something is done to the dispatch on this device, wherever that was. */
export function useDispatchChanges(dispatchId?: string | null): void {
  const [, drawAgain] = useReducer((count: number) => count + 1, 0);
  const follow = (_event: string, id: unknown) => {
    if (id && id === dispatchId) drawAgain();
  };
  useBusEvent(EventBus.MsgDispatch, follow);
  useBusEvent(EventBus.MsgComment, follow);
}
