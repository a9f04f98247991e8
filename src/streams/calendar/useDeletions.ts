import { useEffect, useReducer } from "react";
import { EventBus } from "../../core/support/EventBus";

/** Counts the dispatches that were deleted on this device, or came back, while the component is shown. */
export function useDeletions(): number {
  const [deletions, count] = useReducer((sum: number) => sum + 1, 0);
  useEffect(() => {
    const listener = EventBus.subscribe(() => count(), EventBus.MsgDispatch);
    return () => EventBus.unsubscribe(listener);
  }, []);
  return deletions;
}
