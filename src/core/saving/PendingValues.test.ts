import { afterEach, expect, test, vi } from "vitest";
import { AppContext } from "../server/AppContext";
import { Refusal } from "../server/Refusal";
import { orgStarted, signedOut } from "../server/sessionEvents";
import { contests } from "./mergeAsking";
import { PendingValues } from "./PendingValues";

const anna = ["run", "anna"] as const;

/** A server that keeps a person's state, and an admin who changes it. */
function open({ isContested = true, name = "state" } = {}) {
  const server = { value: "active", lines: [] as (() => unknown)[], written: [] as string[] };
  const told: unknown[] = [];
  const values = new PendingValues<string, typeof anna>({
    name,
    read: async () => server.value,
    async write(_ids, value) {
      server.written.push(value);
      await server.lines.shift()?.();
      server.value = value;
    },
    say: isContested ? (value) => value : undefined,
    tell: (failure) => told.push(failure),
  });
  const shown = (askedAt = 0) => values.since(askedAt, anna)?.value;
  return { server, values, told, shown };
}

function later() {
  let resolve = () => {};
  const promise = new Promise<void>((done) => {
    resolve = done;
  });
  return { promise, resolve };
}

afterEach(() => {
  vi.useRealTimers();
  signedOut.send();
});

test("what is changed twice is sent in order, and laid over each reading until one has it", async () => {
  const { server, values, shown } = open({ isContested: false });
  const line = later();
  server.lines.push(() => line.promise);
  const first = values.change({ ids: anna, from: "active", to: "completed" });
  const second = values.change({ ids: anna, from: "completed", to: "active" });
  await vi.waitFor(() => expect(server.written).toEqual(["completed"]));
  const askedAt = performance.now();
  expect(shown(askedAt)).toBe("active");
  line.resolve();
  await Promise.all([first, second]);
  expect(server.value).toBe("active");
  expect(shown(askedAt)).toBe("active");
  expect(shown(performance.now() + 4500)).toBe("active");
  expect(shown(performance.now() + 5000)).toBeUndefined();
});

test("a refused change is taken back alone, and nobody is asked about their own", async () => {
  const { server, values, told, shown } = open();
  const refuse = () => Promise.reject(new Refusal("No place left"));
  server.lines.push(refuse);
  values.press({ ids: anna, from: "active", to: "completed" });
  await values.change({ ids: anna, from: "completed", to: "dropped" });
  expect([server.value, shown(), told.length]).toEqual(["dropped", "dropped", 1]);

  server.lines.push(refuse);
  await expect(values.change({ ids: anna, from: "dropped", to: "active" })).rejects.toThrow("No place left");
  expect(shown()).toBe("dropped");
});

test.each([0, 3000])("a lost answer costs nothing where readings lag %i ms behind", async (late) => {
  vi.useFakeTimers();
  const { server, values } = open({ isContested: false });
  server.lines.push(async () => {
    setTimeout(() => Object.assign(server, { value: "completed" }), late);
    throw new TypeError("Failed to fetch");
  });
  const change = values.change({ ids: anna, from: "active", to: "completed" });
  await Promise.all([expect(change).resolves.toBe(true), vi.advanceTimersByTimeAsync(5000)]);
});

test("what is chosen once more is sent once more, and nobody takes the former value for its arrival", async () => {
  const { server, values } = open({ isContested: false });
  server.lines.push(() => Promise.reject(new TypeError("Failed to fetch")));
  const again = values.change({ ids: anna, from: "active", to: "active" });
  await expect(again).rejects.toThrow("Failed to fetch");
});

test("what is changed back, or once more, is sent also where readings lag behind", async () => {
  const { server, values } = open();
  Object.defineProperty(server, "value", { get: () => "active", set() {} });
  await values.change({ ids: anna, from: "active", to: "completed" });
  await values.change({ ids: anna, from: "completed", to: "active" });
  await values.change({ ids: anna, from: "active", to: "withdrawn" });
  await values.change({ ids: anna, from: "withdrawn", to: "dropped" });
  expect(server.written).toEqual(["completed", "active", "withdrawn", "dropped"]);
});

test.each([
  { chosen: ["mine"] as const, stored: "completed", isDone: true },
  { chosen: ["theirs"] as const, stored: "withdrawn", isDone: true },
  { chosen: undefined, stored: "withdrawn", isDone: false },
])("what somebody else has changed meanwhile is asked about: $chosen", async ({ chosen, stored, isDone }) => {
  const { server, values, shown } = open();
  server.value = "withdrawn";
  const change = values.change({ ids: anna, from: "active", to: "completed", title: "Anna" });
  await vi.waitFor(() => expect(contests.state).toHaveLength(1));
  const [{ parts, decide }] = contests.state as [(typeof contests.state)[number]];
  expect(parts).toEqual([{ path: ["Anna"], from: "active", mine: "completed", theirs: "withdrawn" }]);
  decide(chosen);
  expect(await change).toBe(isDone);
  expect([server.value, shown()]).toEqual([stored, stored]);
});

test("what a reload broke off goes on, for the same person alone, who isn't asked about their own", async () => {
  const before = open({ name: "reloaded" });
  before.server.lines.push(() => new Promise(() => {}));
  void before.values.change({ ids: anna, from: "active", to: "withdrawn" });
  void before.values.change({ ids: anna, from: "withdrawn", to: "completed" });
  window.dispatchEvent(new Event("pagehide"));

  AppContext.profile = { id: "somebody else" } as typeof AppContext.profile;
  const after = open({ name: "reloaded" });
  after.server.value = "withdrawn";
  expect(after.shown()).toBeUndefined();
  AppContext.profile = {} as typeof AppContext.profile;
  orgStarted.send("");
  expect(after.shown()).toBe("completed");
  await vi.waitFor(() => expect(after.server.value).toBe("completed"));

  // A duplicate of the tab begins with what the tab has stored.
  const duplicate = open({ name: "reloaded" });
  expect(duplicate.shown()).toBeUndefined();
});
