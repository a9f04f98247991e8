import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { Log } from "../support/Log";
import { LocalStore } from "../support/storage/LocalStore";
import { AppContext } from "./AppContext";
import { AsyncSocket } from "./AsyncSocket";

class FakeSocket {
  static readonly OPEN = 1;
  static made: FakeSocket[] = [];
  static refuse = false;
  readyState = 0;
  sent: string[] = [];
  at = Date.now();
  onopen = () => {};
  onerror = () => {};
  onclose = (_event: { code: number }) => {};
  onmessage = (_event: { data: string }) => {};

  constructor(readonly url: string) {
    FakeSocket.made.push(this);
    setTimeout(() => (FakeSocket.refuse ? this.fail() : this.open()), 10);
  }

  open() {
    this.readyState = 1;
    this.onopen();
  }

  fail() {
    this.onerror();
    this.drop();
  }

  drop() {
    this.readyState = 3;
    this.onclose({ code: 1006 });
  }

  send(text: string) {
    this.sent.push(text);
  }

  close() {
    if (this.readyState !== 3) setTimeout(() => this.drop());
  }

  say(frame: object) {
    this.onmessage({ data: JSON.stringify(frame) });
  }
}

const latest = () => FakeSocket.made.at(-1)!;
let socket: AsyncSocket;

beforeEach(async () => {
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout", "Date"] });
  vi.stubGlobal("WebSocket", FakeSocket);
  FakeSocket.made = [];
  FakeSocket.refuse = false;
  AppContext.profile = { id: "u1" };
  LocalStore.Instance.setGlobalItem("tokenHash", "secret");
  socket = new AsyncSocket();
  socket.start();
  await vi.advanceTimersByTimeAsync(10);
});

afterEach(() => {
  socket.close();
  vi.clearAllTimers();
});

test("connects as the signed-in person", () => {
  expect(FakeSocket.made).toHaveLength(1);
  expect(latest().url).toMatch(/^ws:\/\/.*\/user\/u1\/connect\?token=secret$/);
});

test("hands frames to the listeners of their event, whatever one of them does", () => {
  const heard: unknown[] = [];
  socket.subscribe(() => {
    throw new Error("broken");
  }, "lumaro.chat");
  const id = socket.subscribe((frame) => heard.push(frame.timestamp), "lumaro.chat");
  socket.subscribe((frame) => heard.push(frame), "lumaro.presence");
  latest().say({ event: "lumaro.chat", timestamp: "now" });
  latest().onmessage({ data: "no json" });
  latest().onmessage({ data: "null" });
  socket.unsubscribe(id);
  latest().say({ event: "lumaro.chat", timestamp: "later" });
  expect(heard).toEqual(["now"]);
});

test("is back a second after each of twenty drops in a row", async () => {
  for (let drop = 1; drop <= 20; drop += 1) {
    latest().drop();
    await vi.advanceTimersByTimeAsync(990);
    expect(FakeSocket.made).toHaveLength(drop);
    await vi.advanceTimersByTimeAsync(30);
    expect(FakeSocket.made).toHaveLength(drop + 1);
  }
});

test("asks a server that refuses ever more rarely, and never in a storm", async () => {
  FakeSocket.refuse = true;
  latest().drop();
  await vi.advanceTimersByTimeAsync(60 * 60_000);
  const attempts = FakeSocket.made.slice(1);
  const gaps = attempts.slice(1).map((attempt, index) => attempt.at - attempts[index]!.at);
  expect(gaps).toEqual([...gaps].sort((a, b) => a - b));
  expect(Math.max(...gaps)).toBeLessThan(182_000);
  expect(attempts.length).toBeLessThan(35);

  FakeSocket.refuse = false;
  await vi.advanceTimersByTimeAsync(182_000);
  const count = FakeSocket.made.length;
  latest().drop();
  await vi.advanceTimersByTimeAsync(1010);
  expect(FakeSocket.made).toHaveLength(count + 1);
});

test("pings about once a minute", async () => {
  await vi.advanceTimersByTimeAsync(5 * 60_000);
  expect(latest().sent.length).toBeGreaterThanOrEqual(4);
  expect(latest().sent.length).toBeLessThanOrEqual(5);
  expect(new Set(latest().sent)).toEqual(new Set(["{}"]));
});

test.each([
  { when: "a quiet server that never answers pings", pings: false, connections: 1 },
  { when: "a server that answered pings and fell silent", pings: true, connections: 2 },
  { when: "one that sent pings of its own and fell silent", pings: true, after: 30_000, connections: 2 },
])("$when: $connections connection(s)", async ({ pings, after = 0, connections }) => {
  await vi.advanceTimersByTimeAsync(after);
  if (pings) latest().say({ event: "lumaro.ping" });
  await vi.advanceTimersByTimeAsync(230_000);
  expect(FakeSocket.made).toHaveLength(connections);
});

test.each([
  {
    what: "a connection that died unseen is replaced after a second",
    answers: [true, false],
    connections: 2,
  },
  {
    what: "one that died on a slow line is replaced as soon as it should have answered",
    answers: [true, false],
    after: 3000,
    wait: 6100,
    connections: 2,
  },
  { what: "one that still answers stays", answers: [true, true], connections: 1 },
  { what: "a quiet one to a server that never answers stays", answers: [false, false], connections: 1 },
  {
    what: "one to a server that sends pings of its own stays",
    answers: [true, false],
    after: 30_000,
    connections: 1,
  },
])("on return to the window $what", async ({ answers, after = 0, wait = 1100, connections }) => {
  await vi.advanceTimersByTimeAsync(after);
  if (answers[0]) latest().say({ event: "lumaro.ping" });
  else await vi.advanceTimersByTimeAsync(230_000);
  document.dispatchEvent(new Event("visibilitychange"));
  if (answers[1]) latest().say({ event: "lumaro.ping" });
  await vi.advanceTimersByTimeAsync(wait);
  expect(FakeSocket.made).toHaveLength(connections);
});

test("a connection from before the device slept is replaced", async () => {
  vi.setSystemTime(Date.now() + 10 * 60_000);
  await vi.advanceTimersByTimeAsync(21_100);
  expect(FakeSocket.made).toHaveLength(2);
  const heard: unknown[] = [];
  socket.subscribe((frame) => heard.push(frame), "lumaro.chat");
  latest().say({ event: "lumaro.chat" });
  expect(heard).toHaveLength(1);
});

test("after a long time without network the connection is back a second after the network", async () => {
  const online = vi.spyOn(navigator, "onLine", "get").mockReturnValue(false);
  window.dispatchEvent(new Event("offline"));
  FakeSocket.refuse = true;
  latest().drop();
  await vi.advanceTimersByTimeAsync(30 * 60_000);
  FakeSocket.refuse = false;
  online.mockRestore();
  const count = FakeSocket.made.length;
  window.dispatchEvent(new Event("online"));
  await vi.advanceTimersByTimeAsync(1010);
  expect(FakeSocket.made).toHaveLength(count + 1);
  expect(latest().readyState).toBe(FakeSocket.OPEN);
});

test("a network that comes back gets a fresh connection", async () => {
  const online = vi.spyOn(navigator, "onLine", "get").mockReturnValue(false);
  await vi.advanceTimersByTimeAsync(20_000);
  online.mockReturnValue(true);
  await vi.advanceTimersByTimeAsync(21_100);
  online.mockRestore();
  expect(FakeSocket.made).toHaveLength(2);
  expect(Log.log.some((line) => /close \(1006\) discarded/.test(line))).toBe(true);
});

test("stays closed after sign-out until the next start", async () => {
  socket.close();
  await vi.advanceTimersByTimeAsync(10 * 60_000);
  expect(FakeSocket.made).toHaveLength(1);
  socket.start();
  await vi.advanceTimersByTimeAsync(2000);
  expect(FakeSocket.made).toHaveLength(2);
});
