/*
 * Counts how often chatsOutdated is sent while faked timers play starts, returns to the window,
 * sleeps and lost connections. The listener stays for all tests, so the count and the state of the
 * connection are reset before each one, and the sign-out after it stops the pending timer.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { AsyncSocket } from "../../core/server/AsyncSocket";
import { signedOut } from "../../core/server/sessionEvents";
import { EventBus } from "../../core/support/events/EventBus";
import { chatsOutdated, readChats } from "./chatsOutdated";

let readings = 0;
let isOpen = false;
chatsOutdated.listen(() => {
  readings += 1;
});

function open(): void {
  isOpen = true;
  EventBus.sendImmediately(EventBus.SystemConnected);
}

beforeEach(() => {
  vi.useFakeTimers();
  vi.spyOn(AsyncSocket.Instance, "isOpen", "get").mockImplementation(() => isOpen);
  readings = 0;
  isOpen = false;
});

afterEach(() => signedOut.send());

// With an opening after 600 ms, the first reading comes at 250 ms without a connection and the
// second with the opening. After 200 ms the opening comes first and replaces the waiting timer.
test.each([
  { when: "the live connection is open", opensAfter: 0, read: 1 },
  { when: "it opens soon", opensAfter: 200, read: 1 },
  { when: "it opens so late that people got the chats before", opensAfter: 600, read: 2 },
  { when: "none opens", opensAfter: undefined, read: 1 },
])("at a start the chats are read $read time(s) when $when", async ({ opensAfter, read }) => {
  isOpen = opensAfter === 0;
  readChats();
  if (opensAfter) setTimeout(open, opensAfter);
  await vi.advanceTimersByTimeAsync(10_000);
  expect(readings).toBe(read);
});

test.each([
  { when: "the live connection holds", dies: false, opensAgain: false, read: 0 },
  { when: "it died and opens again", dies: true, opensAgain: true, read: 1 },
  { when: "it died and can't open", dies: true, opensAgain: false, read: 1 },
])("on return to the window they are read $read time(s) when $when", async ({ dies, opensAgain, read }) => {
  open();
  readings = 0;
  // The connection is checked two seconds later. If it reopened at 1300 ms, that opening has
  // already caused the reading, and the check adds none.
  document.dispatchEvent(new Event("visibilitychange"));
  if (dies) setTimeout(() => (isOpen = false), 1000);
  if (opensAgain) setTimeout(open, 1300);
  await vi.advanceTimersByTimeAsync(5000);
  expect(readings).toBe(read);
});

test("after a sleep they are read with the new live connection, and once more five seconds later", async () => {
  open();
  // Moves the clock without running timers, as a sleep does. The timer due after three minutes
  // then finds itself an hour late and waits instead of reading. The three readings are the first
  // opening, the new one and the late one after it.
  vi.setSystemTime(Date.now() + 3_600_000);
  setTimeout(open, 180_500);
  await vi.advanceTimersByTimeAsync(190_000);
  expect(readings).toBe(3);
});

test("once the live connection is back for good, they are read again when all servers list what was missed", async () => {
  // Each opening replaces the timer of the one before, so only the last leaves a late reading. The
  // check below at 3900 ms is 4.9 seconds after that opening.
  for (let openings = 0; openings < 4; openings++) {
    open();
    await vi.advanceTimersByTimeAsync(1000);
  }
  readings = 0;
  await vi.advanceTimersByTimeAsync(3900);
  expect(readings).toBe(0);
  await vi.advanceTimersByTimeAsync(60_000);
  expect(readings).toBe(1);
});

test("what no live event tells is read every three minutes", async () => {
  open();
  // One reading at the opening, then one each at three, six and nine minutes.
  await vi.advanceTimersByTimeAsync(9 * 60_000);
  expect(readings).toBe(4);
});
