import { nativeShell } from "../support/platform/nativeShell";

/**
 * Settles once the shell's plugins are there; in a browser at once. What needs an answer of theirs waits for it, as the
 * client's first screens are there a second or two earlier.
 */
export const shellReady: Promise<void> = nativeShell.isPresent
  ? new Promise((resolve) => document.addEventListener("deviceready", () => resolve(), { once: true }))
  : Promise.resolve();
