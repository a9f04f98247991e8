/*
 * Checks when desktop notices ask for permission, when they show, and how they open a chat and
 * close. A fake `Notification` class puts each notice it makes into `notices`, where the tests
 * read its text and call its handlers. `browserAnswers` has to run before `new DesktopNotifier()`,
 * because the constructor reads the permission at once. Timers are fake, so the 8 seconds pass
 * without waiting.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { sessionLoaded } from "../server/sessionEvents";
import { EventBus } from "../support/events/EventBus";
import { nativeShell } from "../support/platform/nativeShell";
import { DesktopNotifier } from "./DesktopNotifier";

let notices: {
  title: string;
  options: NotificationOptions;
  close: () => void;
  onclick?: (event: Event) => void;
}[];

/**
 * `permission` is the state found at the start, and `answer` is what a request resolves to. They
 * differ only where somebody still has to be asked.
 */
function browserAnswers(answer: string, permission = answer) {
  notices = [];
  class FakeNotification {
    static permission = permission;
    static requestPermission = vi.fn(async () => answer);
    close = vi.fn();
    constructor(
      readonly title: string,
      readonly options: NotificationOptions,
    ) {
      notices.push(this);
    }
  }
  vi.stubGlobal("Notification", FakeNotification);
  return FakeNotification;
}

beforeEach(() => {
  vi.useFakeTimers();
  nativeShell.target = "web";
});

test("the browser is asked for notices by the first click after the sign-in", async () => {
  const { requestPermission } = browserAnswers("denied", "default");
  const notifier = new DesktopNotifier();
  document.body.click();
  // The click before this one found no listener. Only the loaded session adds it, and a second
  // session event adds no other, since the notifier stopped listening after the first.
  sessionLoaded.send("o1");
  expect(requestPermission).not.toHaveBeenCalled();
  document.body.click();
  document.body.click();
  sessionLoaded.send("o1");
  document.body.click();
  // Lets the awaited "denied" arrive, so that `show` finds the notifier switched off.
  await vi.advanceTimersByTimeAsync(0);
  expect(requestPermission).toHaveBeenCalledTimes(1);
  notifier.show("Ada", "Hi");
  expect(notices).toEqual([]);
});

test.each([
  ["default", "web", 1],
  ["granted", "web", 1],
  ["denied", "web", 0],
  ["granted", "mobile", 0],
] as const)("permission %s on the %s target shows %i notices", async (permission, target, count) => {
  nativeShell.target = target;
  browserAnswers(permission);
  const notifier = new DesktopNotifier();
  await vi.advanceTimersByTimeAsync(0);
  notifier.show("Ada", "Fish &amp;lt; chips&#039;");
  expect(notices).toHaveLength(count);
  // The text is unescaped once: "&amp;lt;" becomes "&lt;" and not "<".
  if (count) expect(notices[0]!.options.body).toBe("Fish &lt; chips'");
});

test("a phone that refuses to make a notice loses nothing else with it", async () => {
  browserAnswers("granted");
  const notifier = new DesktopNotifier();
  await vi.advanceTimersByTimeAsync(0);
  // Replaced only after the notifier saw "granted", so `show` gets as far as making the notice and
  // fails there.
  vi.stubGlobal("Notification", () => {
    throw new TypeError("Illegal constructor");
  });
  expect(() => notifier.show("Ada", "Hi")).not.toThrow();
});

test("a notice, also of a photo alone, opens its chat and closes after 8 seconds", async () => {
  browserAnswers("granted");
  vi.stubGlobal("focus", vi.fn());
  const notifier = new DesktopNotifier();
  await vi.advanceTimersByTimeAsync(0);
  const opened: unknown[] = [];
  const listener = EventBus.subscribe(
    (_name, _none, message) => opened.push(message),
    EventBus.NotificationClick,
  );
  // The null text becomes an empty body. The message's id serves as the notice's tag and is not
  // part of the click event.
  notifier.show("Ada", null, { id: "c1", kind: "group", orgId: "another", message: "m1" });
  notices[0]!.onclick!(new Event("click"));
  vi.advanceTimersByTime(7999);
  expect(notices[0]!.close).not.toHaveBeenCalled();
  vi.advanceTimersByTime(1);
  expect(notices[0]!.close).toHaveBeenCalled();
  EventBus.unsubscribe(listener);
  expect(opened).toEqual([{ channelId: "c1", channelKind: "group", orgId: "another" }]);
});
