/*
 * Runs VoipPhone against a fake plugin and a fake server, and checks its states, the numbers
 * dialled and the requests for a token. A test sets the server's answer, starts a call, lets faked
 * time pass and then reports through the plugin what the shell would. The phone, the plugin and
 * the list of states are shared variables, made anew before each test.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { NativeBridge } from "../../core/device/NativeBridge";
import { AppContext } from "../../core/server/AppContext";
import { fakePlatform } from "../../core/server/fakePlatform";
import { GraphClient } from "../../core/server/GraphClient";
import { Log } from "../../core/support/Log";
import { settings } from "../../core/support/platform/settings";
import { notices } from "../../ui/notices/notices";
import type { CallPlugin } from "./CallPlugin";
import type { CallState } from "./CallStateMachine";
import { VoipPhone } from "./VoipPhone";

/** Keeps the handlers that the phone installs, so that a test can report what the shell would. */
class FakePlugin {
  calls: string[] = [];
  hangups = 0;
  report: Record<string, (detail?: unknown) => void> = {};
  /**
   * A later handler of the same name replaces the earlier one, so a test reaches the one installed
   * last.
   */
  private readonly keep = (name: string) => (handler: (detail?: unknown) => void) => {
    this.report[name] = handler;
  };
  Device = {
    setup: () => {},
    // Dialling only notes the number; no connection is reported until a test does so.
    connect: (target: unknown) => {
      if (typeof target === "function") this.report.connect = target as () => void;
      else this.calls.push((target as { To: string }).To);
    },
    disconnectAll: () => {
      this.hangups += 1;
    },
    error: this.keep("error"),
    status: this.keep("status"),
    disconnect: this.keep("disconnect"),
    incoming: this.keep("incoming"),
    ready: this.keep("ready"),
  };
}

/**
 * The ttl counts in seconds: the first test lets it run out with 60000 ms.
 */
const token = { requestCallToken: { ttl: 60, token: "t", identity: "me" } };
/**
 * The asynchronous form also lets promises settle between the timers, which the token's request
 * needs.
 */
const passing = (milliseconds: number) => vi.advanceTimersByTimeAsync(milliseconds);
let plugin: FakePlugin;
let phone: VoipPhone;
let states: CallState[];

function startPhone(api: FakePlugin | undefined) {
  // Replaced before the phone is made, so that it meets this plugin; undefined stands for a shell
  // without one.
  vi.spyOn(NativeBridge, "TwilioApi", "get").mockReturnValue(api as unknown as CallPlugin);
  phone = new VoipPhone();
  states = [];
  phone.running.listen(() => {
    const { status } = phone.running.state;
    // Notes changes only, as the store also reports when the status stays the same. An empty list
    // counts as idle: idle, connecting, connecting, connected leaves two entries.
    if (status !== (states.at(-1) ?? "idle")) states.push(status);
  });
}

beforeEach(() => {
  // Date isn't faked, so the time that passes here reaches the phone through its timers alone.
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout"] });
  vi.spyOn(console, "error").mockImplementation(() => {});
  vi.spyOn(console, "log").mockImplementation(() => {});
  GraphClient.Instance.reset();
  AppContext.orgId = "o1";
  plugin = new FakePlugin();
  startPhone(plugin);
});
afterEach(() => {
  // One test sets another path, which must not reach the next.
  settings.SERVER_PATH = "local";
});

test("the first call waits until the device is ready, the next one goes at once until the token has run out", async () => {
  const platform = fakePlatform({ requestCallToken: token });
  void phone.call("49 (89) 55-5");
  await passing(700);
  // The token has had 700 ms to arrive, so it is the device's readiness that is still awaited.
  expect(plugin.calls).toEqual([]);
  plugin.report.ready!();
  await passing(500);
  // Parentheses are dropped and a plus is put in front, while the space and the hyphen stay.
  expect(plugin.calls).toEqual(["+49 89 55-5"]);
  plugin.report.disconnect!();
  void phone.call("+1");
  // No time passes between the call and this check: with a ready device and a valid token the
  // number goes out at once.
  expect(plugin.calls).toHaveLength(2);
  plugin.report.disconnect!();
  // No connect report was given, so "connected" means that the number was handed over, not that
  // somebody answered.
  expect(states).toEqual(["connecting", "connected", "idle", "connecting", "connected", "idle"]);
  await passing(60_000);
  void phone.call("+2");
  await passing(10);
  expect(platform.named("requestCallToken")).toHaveLength(2);
  // The new token needs no second ready report; the third number is out within 10 ms.
  expect(plugin.calls).toHaveLength(3);
});

test("a device that never says it is ready gets the call after four seconds", async () => {
  fakePlatform({ requestCallToken: token });
  void phone.call("+1");
  // 3990 ms are just short of the four seconds, and 4090 just beyond.
  await passing(3990);
  expect(plugin.calls).toEqual([]);
  await passing(100);
  expect(plugin.calls).toEqual(["+1"]);
});

test("a call that ended while it waited never begins", async () => {
  fakePlatform({ requestCallToken: token });
  void phone.call("+1");
  await passing(100);
  plugin.report.error!({ code: 31005, message: "No network" });
  // A failure before dialling ends in idle, not in the error state.
  expect(states).toEqual(["connecting", "disconnecting", "idle"]);
  plugin.report.ready!();
  // The ready report and a time beyond the four seconds would each dial a call that was still
  // waiting.
  await passing(10_000);
  expect(plugin.calls).toEqual([]);
  expect(states).toHaveLength(3);
});

test("whoever leaves or hangs up before it is dialled is not connected later", async () => {
  fakePlatform({ requestCallToken: token });
  for (const stop of [() => phone.leave(), () => phone.hangup()]) {
    void phone.call("+1");
    await passing(100);
    stop();
    expect(states.at(-1)).toBe("idle");
    // Longer than the wait for the device, so a timer left over would show itself.
    await passing(10_000);
    expect(plugin.calls).toEqual([]);
    phone.register("", 0);
  }
});

test("a call goes on without its dialler, and can be hung up by the next", async () => {
  fakePlatform({ requestCallToken: token });
  void phone.call("+1");
  // Beyond the four seconds, so the call is dialled without a ready report.
  await passing(5000);
  phone.leave();
  expect(phone.running.state).toEqual({ status: "connected", number: "+1" });
  phone.hangup();
  expect(plugin.hangups).toBe(1);
});

test("who can't be reached, is cut off or has refused the microphone is told", async () => {
  const show = vi.spyOn(notices, "show");
  fakePlatform({ requestCallToken: token });
  // The same code 31005 gives two notices: before an answer the number can't be reached, after it
  // the call was cut off.
  for (const [id, code, isAnswered] of [
    ["phone.no-call", 31005, false],
    ["media.not-allowed", 31208, false],
    ["phone.cut-off", 31005, true],
  ] as const) {
    void phone.call("+1");
    await passing(5000);
    // The connect report is what tells an answered call from one that rings.
    if (isAnswered) plugin.report.connect!({});
    plugin.report.error!({ code, message: "Failed" });
    expect(show).toHaveBeenLastCalledWith(expect.objectContaining({ id }));
  }
});

// Covers a request that fails and one that succeeds without a token.
test.each([
  { when: "is refused", answer: () => Promise.reject(new TypeError("No line")) },
  { when: "is empty", answer: { requestCallToken: { ttl: 0, token: null, identity: null } } },
])("a token that $when leaves the dialler free", async ({ answer }) => {
  fakePlatform({ requestCallToken: answer });
  // Awaited to show that call resolves in both cases and doesn't pass the failure on.
  await phone.call("+1");
  expect(states).toEqual(["connecting", "idle"]);
});

test("without the shell's plugin the dialler stays free", async () => {
  settings.SERVER_PATH = "production";
  // Started again because the phone of beforeEach was made with a plugin.
  startPhone(undefined);
  await phone.call("+1");
  expect(states).toEqual(["connecting", "idle"]);
  expect(Log.log.join()).toContain("Phone API object not available");
});

test("a hang-up ends with the shell's report, or by itself", async () => {
  fakePlatform({ requestCallToken: token });
  void phone.call("+1");
  await passing(5000);
  phone.hangup();
  plugin.report.disconnect!();
  expect(states.slice(-2)).toEqual(["disconnecting", "idle"]);
  void phone.call("+1");
  // The timer of the earlier hang-up must not end this call.
  await passing(3000);
  expect(states.at(-1)).toBe("connected");
  phone.hangup();
  // Without a report the hang-up takes 2000 ms: at 1999 it still waits, one later it is idle.
  await passing(1999);
  expect(states.at(-1)).toBe("disconnecting");
  await passing(1);
  expect(states.at(-1)).toBe("idle");
});

test("a late report of the call before leaves the next one alone", async () => {
  fakePlatform({ requestCallToken: token });
  void phone.call("+1");
  await passing(5000);
  const first = {};
  // The connection object is what a later disconnect report is matched by.
  plugin.report.connect!(first);
  phone.hangup();
  // The time in which a hang-up ends by itself, so the first call is over before its report comes.
  await passing(2000);
  void phone.call("+2");
  plugin.report.disconnect!(first);
  expect(phone.running.state).toEqual({ status: "connected", number: "+2" });
  // This connection isn't the earlier call's, so it ends the running one, though no connect report
  // came for it.
  plugin.report.disconnect!({});
  expect(states.at(-1)).toBe("idle");
});

test("each call ends when the other side hangs up, also where the shell has one connection for all", async () => {
  fakePlatform({ requestCallToken: token });
  // One object serves both calls. If it stayed marked as belonging to an ended call, the second
  // disconnect would be ignored.
  const connection = {};
  for (const number of ["+1", "+2"]) {
    void phone.call(number);
    await passing(5000);
    plugin.report.connect!(connection);
    plugin.report.disconnect!(connection);
    // The number stays in the store after the call has ended.
    expect(phone.running.state).toEqual({ status: "idle", number });
  }
});

test("a token that expires during a call takes nobody's way to hang up", async () => {
  const platform = fakePlatform({ requestCallToken: token });
  void phone.call("+1");
  await passing(5000);
  // Makes it an answered call, which the expired token then leaves alone.
  plugin.report.connect!({});
  plugin.report.error!({ code: 31205, message: "Expired" });
  expect(states.at(-1)).toBe("connected");
  phone.hangup();
  plugin.report.disconnect!();
  void phone.call("+1");
  await passing(10);
  // No 60 s have passed, so it is the error that makes the phone ask for a new token.
  expect(platform.named("requestCallToken")).toHaveLength(2);
});

test("a rejected token ends the call, also one that rings, and the next call asks for another", async () => {
  const platform = fakePlatform({ requestCallToken: token });
  void phone.call("+1");
  await passing(5000);
  // The same code as in the test above, but without a connect report the call only rings, and it
  // is ended.
  plugin.report.error!({ code: 31205, message: "Expired" });
  expect(states.at(-1)).toBe("idle");
  // The phone hung up by itself; the test never asked it to.
  expect(plugin.hangups).toBe(1);
  void phone.call("+1");
  await passing(10);
  expect(platform.named("requestCallToken")).toHaveLength(2);
});
