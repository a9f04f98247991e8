import { Log } from "../support/Log";

let isWanted = false;
let lock: Promise<WakeLockSentinel | undefined> | undefined;

function ask(): void {
  lock = navigator.wakeLock?.request("screen").catch((failure) => {
    // A battery that runs low is reason enough for the browser.
    Log.info(`The screen may go dark: ${Log.text(failure)}`);
    return undefined;
  });
}

// The browser lets go of it whenever the page is hidden.
const askAgain = () => {
  if (!document.hidden) ask();
};

/** Keeps the screen of a browser awake, or lets it sleep again. */
export function keepScreenAwake(on: boolean): void {
  if (on === isWanted) return;
  isWanted = on;
  if (on) {
    ask();
    document.addEventListener("visibilitychange", askAgain);
  } else {
    document.removeEventListener("visibilitychange", askAgain);
    void lock?.then((held) => held?.release());
  }
}
