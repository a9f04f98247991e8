import { useReducer } from "react";
import { EventBus } from "../../core/support/events/EventBus";
import { useBusEvent } from "../../core/support/events/useBusEvent";

/** Counts the dispatches that were deleted on this device, or came back, while the component is shown. */
export function useDeletions(): number {
  const [deletions, count] = useReducer((sum: number) => sum + 1, 0);
  useBusEvent(EventBus.MsgDispatch, count);
  return deletions;
}
