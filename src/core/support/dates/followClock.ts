const oneMinute = 60_000;

/** Calls every minute, and as soon as somebody looks again: the timers of a hidden page may stand still. */
export function followClock(changed: () => void): () => void {
  const timer = setInterval(changed, oneMinute);
  document.addEventListener("visibilitychange", changed);
  return () => {
    clearInterval(timer);
    document.removeEventListener("visibilitychange", changed);
  };
}
