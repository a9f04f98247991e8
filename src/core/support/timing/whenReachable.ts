import { EventBus } from "../events/EventBus";

const firstPause = 2000;
const longestPause = 120_000;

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
  const connected = EventBus.subscribe(call, EventBus.SystemConnected);
  window.addEventListener("online", call);
  const callOff = () => {
    clearTimeout(timer);
    EventBus.unsubscribe(connected);
    window.removeEventListener("online", call);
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
