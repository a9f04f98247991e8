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

/** Keeps the screen of a browser awake, or lets it sleep again. */
export function keepScreenAwake(on: boolean): void {
  if (on === isWanted) return;
  isWanted = on;
  if (on) ask();
  else void lock?.then((held) => held?.release());
}

// The browser lets go of it whenever the page is hidden.
document.addEventListener("visibilitychange", () => {
  if (isWanted && !document.hidden) ask();
});
