import { AsyncSocket } from "../../core/server/AsyncSocket";
import { membershipChanged, signedOut } from "../../core/server/sessionEvents";
import { AppEvent } from "../../core/support/events/AppEvent";
import { EventBus } from "../../core/support/events/EventBus";
import { listLag } from "../../core/support/timing/lateLists";

/** What is known of the chats may be old: whoever keeps a part of it reads it again. */
export const chatsOutdated = new AppEvent("chatsOutdated");

/** Not everything comes over the live connection: a chat's new name doesn't. */
const longestAge = 180_000;
/** What is read on another device is told each time; some servers may tell their counts every few seconds. */
export const countsPause = 10_000;
/** People don't wait longer for the live connection: on a slow line the chats are read again when it opens. */
const longestOpening = 250;
/** After a sleep, and on return to the window, a live connection that died unseen is found out and replaced by then. */
const longestReturn = 2000;
/** Timers of hidden pages are up to a minute late; what comes later has slept. */
const longestDelay = 90_000;

let next: ReturnType<typeof setTimeout> | undefined;
/** Whether the live connection has been open in this visit. */
let wasOpen = false;

function readWithin(delay: number): void {
  clearTimeout(next);
  const due = Date.now() + delay;
  next = setTimeout(() => {
    // After a sleep the live connection opens anew, which has them read as well.
    if (Date.now() > due + longestDelay) readWithin(longestReturn);
    else chatsOutdated.send();
  }, delay);
}

/**
 * Has the chats read, once: what is read before the live connection is open has to be read again when it is, or what
 * came between would be missed.
 */
export function readChats(): void {
  readWithin(AsyncSocket.Instance.isOpen ? 0 : longestOpening);
}

chatsOutdated.listen(() => readWithin(longestAge));
EventBus.subscribe(() => {
  chatsOutdated.send();
  // What was written just before it came back, it doesn't tell, and some servers list it only seconds later.
  if (wasOpen) readWithin(listLag);
  wasOpen = true;
}, EventBus.SystemConnected);
membershipChanged.listen(() => chatsOutdated.send());
signedOut.listen(() => {
  clearTimeout(next);
  next = undefined;
  wasOpen = false;
});
document.addEventListener("visibilitychange", () => {
  if (document.hidden) return;
  setTimeout(() => {
    if (next && !AsyncSocket.Instance.isOpen) chatsOutdated.send();
  }, longestReturn);
});
