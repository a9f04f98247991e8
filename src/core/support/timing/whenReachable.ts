import { EventBus } from "../events/EventBus";

const firstPause = 2000;
const longestPause = 120_000;

/** Calls `act` each time the line is back: the browser may not have noticed that it was gone. Returns how to stop. */
export function onLineBack(act: () => void): () => void {
  const connected = EventBus.subscribe(act, EventBus.SystemConnected);
  window.addEventListener("online", act);
  return () => {
    EventBus.unsubscribe(connected);
    window.removeEventListener("online", act);
  };
}

/**
 * Calls `again` once, as soon as a server that didn't answer may do so: when the line is back, and after a pause that
 * grows with the number of failures, since a server that is ill has a line, too. Returns how to call it off.
 */
export function whenReachable(again: () => void, failures: number): () => void {
  const call = () => {
    callOff();
    again();
  };
  const timer = setTimeout(call, Math.min(firstPause * 2 ** (failures - 1), longestPause));
  const stopFollowing = onLineBack(call);
  const callOff = () => {
    clearTimeout(timer);
    stopFollowing();
  };
  return callOff;
}

/** For code that runs by itself: nobody is there to try again when it can't be fetched. */
export async function untilFetched<Part>(fetch: () => Promise<Part>): Promise<Part> {
  for (let failures = 1; ; failures += 1) {
    try {
      return await fetch();
    } catch {
      await new Promise<void>((again) => whenReachable(again, failures));
    }
  }
}
