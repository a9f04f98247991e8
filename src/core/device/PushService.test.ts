import { beforeEach, expect, test, vi } from "vitest";
import { currentSession } from "../server/currentSession";
import { fakePlatform } from "../server/fakePlatform";
import { SessionService } from "../server/SessionService";
import { signedOut } from "../server/sessionEvents";
import { EventBus } from "../support/events/EventBus";
import { Log } from "../support/Log";
import { Platform } from "../support/platform/Platform";
import { LocalStore } from "../support/storage/LocalStore";
import { PushService } from "./PushService";

const store = LocalStore.Instance;
let platform: ReturnType<typeof fakePlatform>;

const registrations = () => platform.named("registerDevice").map(({ variables }) => variables);
const errors = () => Log.log.filter((line) => line.startsWith("(e) "));
const signIn = () => currentSession.take({ entered: "ann@example.com" });
const turn = (ms = 50) => vi.advanceTimersByTimeAsync(ms);

beforeEach(() => {
  vi.useFakeTimers();
  localStorage.clear();
  signIn();
  Log.log.length = 0;
  platform = fakePlatform({
    registerDevice: () => ({ registerDevice: `record-${registrations().length}` }),
  });
  Platform.initialize("mobile");
  signedOut.send();
});

test("the device registers once a run, and again for the next person once they have signed in", async () => {
  PushService.Instance.register();
  PushService.Instance.createUpdateRegistration();
  PushService.Instance.createUpdateRegistration();
  await turn();
  expect(registrations()).toMatchObject([{ deviceToken: "simulation", recordId: "new" }]);
  expect(store.getGlobalItem("recordId")).toBe("record-1");

  store.clear();
  currentSession.take("left");
  signedOut.send();
  PushService.Instance.createUpdateRegistration();
  await turn();
  expect(registrations()).toHaveLength(1);
  signIn();
  PushService.Instance.createUpdateRegistration();
  await turn();
  expect(registrations()[1]).toMatchObject({ deviceToken: "simulation", recordId: "new" });
  expect(registrations()[1]!.deviceId).not.toBe(registrations()[0]!.deviceId);
});

test("a failed registration is tried once more after 30 seconds, and with the next session that is loaded", async () => {
  platform.answers.registerDevice = () => Promise.reject(new Error("offline"));
  PushService.Instance.register();
  PushService.Instance.createUpdateRegistration();
  await turn(29_000);
  expect(registrations()).toHaveLength(1);
  await turn(120_000);
  expect(registrations()).toHaveLength(2);
  expect(errors()).toEqual([
    "(e) Failed to register device, trying again",
    "(e) offline",
    "(e) Failed to register device again, try restarting the app to try again",
  ]);
  platform.answers.registerDevice = { registerDevice: "record" };
  PushService.Instance.createUpdateRegistration();
  await turn();
  expect(store.getGlobalItem("recordId")).toBe("record");
});

test("the server hears of a push token that the system has renewed, and not again of one that it knows", async () => {
  const handlers: Record<string, (about: unknown) => void> = {};
  vi.stubGlobal("cordova", {});
  const on = (event: string, handler: (about: unknown) => void) => {
    handlers[event] = handler;
  };
  vi.stubGlobal("PushNotification", { init: () => ({ on }) });
  store.setGlobalItem("deviceToken", "one");
  PushService.Instance.register();
  PushService.Instance.createUpdateRegistration();
  for (const registrationId of ["one", "two"]) {
    handlers.registration!({ registrationId });
    await turn();
  }
  expect(registrations().map(({ deviceToken }) => deviceToken)).toEqual(["one", "two"]);
});

test("a tap on a notification that starts the client, or brings it back, announces the channel after it", () => {
  const handlers: Record<string, (payload: unknown) => void> = {};
  const plugin = {
    on: (event: string, handler: (payload: unknown) => void) => {
      handlers[event] = handler;
    },
    setApplicationIconBadgeNumber: vi.fn(),
  };
  vi.stubGlobal("cordova", {});
  vi.stubGlobal("PushNotification", { init: () => plugin });
  PushService.Instance.register();
  const seen: unknown[] = [];
  const listener = EventBus.subscribe((name, _none, sent) => seen.push([name, sent]), EventBus.Notification);
  const about = { channel_uid: "c1", org_uid: "o1", channel_type: "direct" };
  handlers.notification!({ message: "Hi", count: "3", additionalData: { ...about, foreground: true } });
  handlers.notification!({
    message: "Hi",
    additionalData: { ...about, coldstart: false, foreground: false },
  });
  // What comes in the background isn't tapped, and opens nothing, whenever somebody comes back.
  const hidden = vi.spyOn(document, "hidden", "get").mockReturnValue(true);
  const clock = vi.spyOn(Date, "now");
  for (const wait of [5000, 100]) {
    clock.mockReturnValue(0);
    const data = { ...about, channel_uid: `after ${wait}`, foreground: false };
    handlers.notification!({ message: "Hi", additionalData: data });
    clock.mockReturnValue(wait);
    document.dispatchEvent(new Event("visibilitychange"));
  }
  hidden.mockRestore();
  clock.mockRestore();
  handlers.notification!({ message: "Hi", additionalData: { ...about, coldstart: true } });
  EventBus.unsubscribe(listener);
  expect(seen).toMatchObject([
    ["pushNotification", { message: "Hi" }],
    ["pushNotification", { message: "Hi" }],
    ["pushNotificationClick", { channelId: "c1" }],
    ["pushNotification", { message: "Hi" }],
    ["pushNotification", { message: "Hi" }],
    ["pushNotificationClick", { channelId: "after 100" }],
    ["pushNotification", { message: "Hi" }],
    ["pushNotificationClick", { channelId: "c1" }],
  ]);
  expect(plugin.setApplicationIconBadgeNumber.mock.calls.map((call) => call[2])).toEqual([3]);
});

test.each([
  ["carvoni://pin/ada lovelace@a.example/1234", "1234 for ada+lovelace@a.example"],
  ["carvoni://pin/ada@a.example", undefined],
  ["carvoni://action/o1/welcome", "/o1/page/routed/welcome"],
  ["carvoni://action/o1", "(e) No handler registered for action/o1"],
  ["carvoni://open/x", "(e) No handler registered for carvoni://open/x"],
])("the link %s leads to %s", async (url, outcome) => {
  const outcomes: string[] = [];
  vi.spyOn(SessionService.Instance, "submitCodeAsync").mockImplementation(async (code, email) => {
    outcomes.push(`${code} for ${email}`);
    return undefined as never;
  });
  const listener = EventBus.subscribe((_name, path) => outcomes.push(path), EventBus.SystemNavigate);
  expect(PushService.Instance.handleOpenUrl(url)).toBe(true);
  expect(outcomes).toEqual([]);
  await turn();
  EventBus.unsubscribe(listener);
  expect([...outcomes, ...errors()]).toEqual(outcome ? [outcome] : []);
});
