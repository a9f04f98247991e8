import { useSyncExternalStore } from "react";
import { followClock } from "./followClock";

const oneMinute = 60_000;

/** Draws the component again every minute: "5 minutes ago" is soon wrong on a screen that stays open. */
export function useMinute(): void {
  useSyncExternalStore(followClock, () => Math.floor(Date.now() / oneMinute));
}
