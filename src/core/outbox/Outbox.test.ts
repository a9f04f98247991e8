import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { signedOut } from "../server/sessionEvents";
import { DeviceTable } from "../support/DeviceTable";
import { Outbox } from "./Outbox";
import { OutboxRefusal } from "./OutboxRefusal";
import { OutboxSender } from "./OutboxSender";

let attempts: string[];
let answers: Record<string, () => unknown>;
const sender = new OutboxSender<string, unknown>("chat", async ({ content }) => {
  attempts.push(content);
  return answers[content]?.();
});
const sent = () => vi.advanceTimersByTimeAsync(1);
const offline = () => Promise.reject(new TypeError("Failed to fetch"));

beforeEach(() => {
  vi.useFakeTimers();
  attempts = [];
  answers = {};
});
afterEach(() => signedOut.send());

test("a lane waits for its first item, others go ahead, and all go out as soon as the line is back", async () => {
  const line = vi.spyOn(navigator, "onLine", "get").mockReturnValue(false);
  answers = { a1: offline, b1: offline };
  for (const content of ["a1", "a2", "b1"]) sender.add(content, { lane: content[0] });
  await vi.advanceTimersByTimeAsync(20_000);
  expect(attempts).not.toContain("a2");
  attempts = [];
  answers = {};
  line.mockReturnValue(true);
  window.dispatchEvent(new Event("online"));
  await sent();
  expect(attempts).toEqual(["a1", "b1", "a2"]);
  expect(sender.items).toEqual([]);
});

test("what the server refuses holds nobody, and can be given up", async () => {
  answers = { a1: () => Promise.reject(new OutboxRefusal("No right")) };
  const refused = sender.add("a1");
  sender.add("a2");
  await sent();
  expect(attempts.filter((content) => content === "a2")).toHaveLength(1);
  expect(sender.items).toMatchObject([{ content: "a1", state: "refused" }]);
  sender.discard(refused.id);
  attempts = [];
  await vi.advanceTimersByTimeAsync(60_000);
  expect(attempts).toEqual([]);
});

test("what only its author can mend waits for them, holds nobody, and goes out when they say so", async () => {
  answers = { a1: () => Promise.reject(new OutboxRefusal("Changed", "changed", true)) };
  const refused = sender.add("a1");
  sender.add("a2");
  await vi.advanceTimersByTimeAsync(60_000);
  expect(attempts).toEqual(["a1", "a2"]);
  expect(sender.items).toMatchObject([{ content: "a1", state: "held", reason: "changed" }]);
  answers = {};
  sender.retry(refused.id);
  await sent();
  expect(sender.items).toEqual([]);

  const changed = sender.add("a3");
  expect(sender.hold(changed.id)).toBe(true);
  await vi.advanceTimersByTimeAsync(60_000);
  expect(attempts).not.toContain("a3");
});

test("nothing leaves before the device keeps it, or a reload could forget it; a device that is silent holds up nobody", async () => {
  let write = () => {};
  const settled = vi.spyOn(DeviceTable.prototype, "settled", "get");
  settled.mockReturnValueOnce(new Promise<void>((resolve) => (write = resolve)));
  sender.add("a1");
  await vi.advanceTimersByTimeAsync(1000);
  expect(attempts).toEqual([]);
  write();
  await sent();
  expect(attempts).toEqual(["a1"]);

  settled.mockReturnValueOnce(new Promise(() => {}));
  sender.add("a2");
  await vi.advanceTimersByTimeAsync(10_000);
  expect(attempts).toEqual(["a1", "a2"]);
  settled.mockRestore();
});

test("what an earlier run left doesn't go out without a file that the device has lost", async () => {
  const left = {
    kind: "chat",
    lane: "",
    userId: "",
    orgId: "o1",
    writtenAt: 0,
    attempts: 1,
    state: "waiting",
  };
  const items = [
    { ...left, id: "1", content: "a1", window: "closed", files: [{ id: "f1", name: "garden.jpg" }] },
    { ...left, id: "2", content: "a2", window: "closed", files: [] },
  ];
  const read = vi.spyOn(DeviceTable.prototype, "read").mockResolvedValue(items);
  await Outbox.Instance.resume({});
  await sent();
  expect(attempts).toEqual(["a2"]);
  expect(sender.items).toMatchObject([{ files: [{ file: { name: "garden.jpg" }, hasFailed: true }] }]);
  read.mockRestore();
});
