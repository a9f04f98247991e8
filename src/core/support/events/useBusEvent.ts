import { useEffect } from "react";
import { useStableCallback } from "../state/useStableCallback";
import type { BusFilter, BusHandler } from "./busEvents";
import { EventBus } from "./EventBus";

/** Runs the latest `handler` at each event that the filter lets through, while the component is shown. */
export function useBusEvent<Filter extends BusFilter>(filter: Filter, handler: BusHandler<Filter>): void {
  const latest = useStableCallback(handler);
  useEffect(() => {
    const listener = EventBus.subscribe(latest, filter);
    return () => EventBus.unsubscribe(listener);
  }, [filter, latest]);
}
