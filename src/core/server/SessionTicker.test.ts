import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { EventBus } from "../support/events/EventBus";
import { Log } from "../support/Log";
import { Platform } from "../support/platform/Platform";
import { AuthService } from "./AuthService";
import { fakePlatform } from "./fakePlatform";
// Loaded beforehand, so that no test ends before its questions are sent.
import "./membership";
import { SessionTicker } from "./SessionTicker";
import { requestRefused, signedOut } from "./sessionEvents";

const minute = 60_000;
const status = (hash: string) => ({
  hash,
  result: true,
  message: "",
  scope: "",
  updatedAt: "",
  createdAt: "",
});
const opened = () => Response.json({}, { headers: { "Set-Authorization": "session" } });

let platform: ReturnType<typeof fakePlatform>;
let events: string[];
let listener: string;

beforeEach(() => {
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout", "Date"] });
  Platform.initialize("mobile");
  AuthService.Instance.saveToken("secret", "ann@example.com", "token-1");
  platform = fakePlatform({
    orgStatus: { dispatch: status("d1"), inbox: status("i1") },
    "POST /session": opened,
  });
  events = [];
  listener = EventBus.subscribe((name) => events.push(name));
  SessionTicker.lastAuthorizationCheck = Date.now();
  SessionTicker.start();
});

afterEach(() => {
  signedOut.send();
  EventBus.unsubscribe(listener);
});

test("asks once a minute, beginning after two, however often it is started", async () => {
  SessionTicker.start();
  await vi.advanceTimersByTimeAsync(2 * minute - 1);
  expect(platform.requests).toHaveLength(0);
  await vi.advanceTimersByTimeAsync(3 * minute + 1);
  expect(platform.named("orgStatus")).toHaveLength(4);
});

test("announces each change for its own kind only, that of dispatches again for lists that lag behind", async () => {
  await vi.advanceTimersByTimeAsync(5 * minute);
  expect(events).toEqual(["dispatch:latestChange", "inbox:latestChange", "dispatch:latestChange"]);
  platform.answers.orgStatus = { dispatch: status("d2"), inbox: { ...status("i2"), result: false } };
  await vi.advanceTimersByTimeAsync(3 * minute);
  expect(events.slice(3)).toEqual(["dispatch:latestChange", "dispatch:latestChange"]);
});

test("notices that the device has slept, although its timers slept too", async () => {
  await vi.advanceTimersByTimeAsync(2 * minute);
  events.length = 0;
  vi.setSystemTime(Date.now() + 9 * minute);
  await vi.advanceTimersByTimeAsync(2 * minute);
  expect(events.filter((name) => name === EventBus.SystemWoke)).toHaveLength(1);
  expect(Log.log).toContain("(i) System woke up after 10 minutes");
});

test("renews the session every half hour", async () => {
  await vi.advanceTimersByTimeAsync(65 * minute);
  expect(platform.named("POST /session")).toHaveLength(2);
});

test.each([
  { line: "there", fails: "", renewals: 1 },
  { line: "not back yet", fails: "POST /session", renewals: 2 },
  { line: "not back yet after three minutes", fails: "POST /session", awake: 29, asleep: 3, renewals: 2 },
  { line: "cut before the org has come", fails: "userSessionQuery", renewals: 2 },
])(
  "a device that wakes up with its line $line renews its session $renewals times",
  async ({ fails, awake = 0, asleep = 9 * 60, renewals }) => {
    platform.answers.userSessionQuery = {};
    await vi.advanceTimersByTimeAsync(awake * minute);
    if (fails) platform.answers[fails] = () => Promise.reject(new TypeError("Failed to fetch"));
    vi.setSystemTime(Date.now() + asleep * minute);
    document.dispatchEvent(new Event("visibilitychange"));
    await vi.advanceTimersByTimeAsync(minute - 1);
    expect(platform.named("POST /session")).toHaveLength(1);
    await vi.advanceTimersByTimeAsync(20 * minute);
    expect(platform.named("POST /session")).toHaveLength(renewals);
  },
);

test("a session that the server gave up is renewed at the next tick, at most once a minute", async () => {
  platform.answers.orgStatus = () => Response.json({ errors: [{ message: "Sign in first" }] });
  platform.answers.checkSession = { checkSession: { status: false, message: "", statusCode: 401 } };
  platform.answers["POST /session"] = () => new Response("", { status: 500 });
  await vi.advanceTimersByTimeAsync(6 * minute);
  expect(platform.named("POST /session")).toHaveLength(5);
  platform.answers["POST /session"] = opened;
  await vi.advanceTimersByTimeAsync(minute);
  platform.answers.orgStatus = { dispatch: status("d1"), inbox: status("i1") };
  await vi.advanceTimersByTimeAsync(6 * minute);
  expect(platform.named("POST /session")).toHaveLength(6);
});

test("after a renewal the screens ask again for what they were refused", async () => {
  await vi.advanceTimersByTimeAsync(2 * minute);
  platform.answers.orgStatus = () => Response.json({ errors: [{ message: "Sign in first" }] });
  platform.answers.checkSession = { checkSession: { status: false, message: "", statusCode: 401 } };
  await vi.advanceTimersByTimeAsync(minute);
  platform.answers.orgStatus = { dispatch: status("d1"), inbox: status("i1") };
  events.length = 0;
  await vi.advanceTimersByTimeAsync(2 * minute);
  expect(events).toEqual(["dispatch:latestChange", "inbox:latestChange"]);
});

test("a refusal makes it look at once whether the person still belongs there, but not again and again", async () => {
  for (let refusal = 0; refusal < 3; refusal++) requestRefused.send();
  await vi.waitFor(() => expect(platform.named("membership")).toHaveLength(1));
});

test.each([3, 9])(
  "ticks as soon as somebody looks at the client after %i minutes of sleep",
  async (minutes) => {
    vi.setSystemTime(Date.now() + minutes * minute);
    document.dispatchEvent(new Event("visibilitychange"));
    await vi.advanceTimersByTimeAsync(0);
    expect(platform.named("orgStatus")).toHaveLength(1);
  },
);

test("a device that wakes up without its line asks as soon as that is there", async () => {
  const { orgStatus = {} } = platform.answers;
  platform.answers.orgStatus = () => Promise.reject(new TypeError("Failed to fetch"));
  vi.setSystemTime(Date.now() + 3 * minute);
  document.dispatchEvent(new Event("visibilitychange"));
  await vi.advanceTimersByTimeAsync(1000);
  platform.answers.orgStatus = orgStatus;
  for (let opening = 0; opening < 2; opening++) {
    EventBus.sendImmediately(EventBus.SystemConnected);
    await vi.advanceTimersByTimeAsync(1000);
  }
  expect(events).toContain("dispatch:latestChange");
  expect(platform.named("orgStatus")).toHaveLength(2);
});

test("tells what was done on another device as soon as somebody comes back from there, and again once lists have it", async () => {
  const hidden = vi.spyOn(document, "hidden", "get");
  const lookElsewhere = async (seconds: number) => {
    for (const isHidden of [true, false]) {
      hidden.mockReturnValue(isHidden);
      document.dispatchEvent(new Event("visibilitychange"));
      if (isHidden) await vi.advanceTimersByTimeAsync(seconds * 1000);
    }
  };
  await vi.advanceTimersByTimeAsync(4 * minute - 20_000);
  const asked = platform.named("orgStatus").length + 1;
  // The minute's own question comes while they are away.
  setTimeout(() => {
    events.length = 0;
    platform.answers.orgStatus = { dispatch: status("d2"), inbox: status("i1") };
  }, 22_000);
  await lookElsewhere(25);
  // Who only looks elsewhere for a moment, as for something to copy, has all lists read no second time.
  await lookElsewhere(0);
  await vi.advanceTimersByTimeAsync(1000);
  expect(platform.named("orgStatus")).toHaveLength(asked + 1);
  expect(events).toEqual(["dispatch:latestChange"]);
  await vi.advanceTimersByTimeAsync(2000);
  expect(events).toHaveLength(1);
  await vi.advanceTimersByTimeAsync(2 * minute);
  expect(events).toEqual(["dispatch:latestChange", "dispatch:latestChange"]);
});

test("stops at sign-out and starts with the next person", async () => {
  signedOut.send();
  await vi.advanceTimersByTimeAsync(10 * minute);
  expect(platform.requests).toHaveLength(0);
  SessionTicker.start();
  await vi.advanceTimersByTimeAsync(2 * minute);
  expect(platform.named("orgStatus")).toHaveLength(1);
});
