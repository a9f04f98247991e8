import { useSyncExternalStore } from "react";

const oneMinute = 60_000;

/** Draws the component again every minute: "5 minutes ago" is soon wrong on a screen that stays open. */
export function useMinute(): void {
  useSyncExternalStore(follow, () => Math.floor(Date.now() / oneMinute));
}

function follow(changed: () => void): () => void {
  const timer = setInterval(changed, oneMinute);
  // The timers of a hidden page may stand still.
  document.addEventListener("visibilitychange", changed);
  return () => {
    clearInterval(timer);
    document.removeEventListener("visibilitychange", changed);
  };
}
