import { useEffect, useReducer } from "react";
import { EventBus } from "../../core/support/EventBus";

/** Draws the component again when something is done to the dispatch on this device, wherever that was. */
export function useDispatchChanges(dispatchId?: string | null): void {
  const [, drawAgain] = useReducer((count: number) => count + 1, 0);
  useEffect(() => {
    const follow = (_event: string, id: unknown) => {
      if (id && id === dispatchId) drawAgain();
    };
    const listeners = [
      EventBus.subscribe(follow, EventBus.MsgDispatch),
      EventBus.subscribe(follow, EventBus.MsgComment),
    ];
    return () => {
      for (const listener of listeners) EventBus.unsubscribe(listener);
    };
  }, [dispatchId]);
}
