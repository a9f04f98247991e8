import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { Refusal } from "../server/Refusal";
import { SessionOwner } from "../server/SessionOwner";
import { signedOut } from "../server/sessionEvents";
import { EventBus } from "../support/events/EventBus";
import { DeviceTable } from "../support/storage/DeviceTable";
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

test("what waits goes out with the next live connection, where the browser noticed no cut", async () => {
  answers = { a1: offline };
  sender.add("a1");
  await vi.advanceTimersByTimeAsync(120_000);
  attempts = [];
  answers = {};
  EventBus.sendImmediately(EventBus.SystemConnected);
  await vi.advanceTimersByTimeAsync(1000);
  expect(attempts).toEqual(["a1"]);
});

test("what the server refuses holds nobody, and can be given up", async () => {
  answers = { a1: () => Promise.reject(new Refusal("No right")) };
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

/** A server that stores each note once for each request that asks for a new one, and lists it a moment later. */
type Note = { id: string; text: string; storedAt: number };
const listingTime = 800;
let notes: Note[];
/** What happens to the next requests, one after the other. */
let faults: ((act: () => void) => unknown)[];
/** Until then, nobody can ask what it has. */
let blindUntil = 0;
const refuse = () => Promise.reject(new OutboxRefusal("No"));

const noteSender = new OutboxSender<string, Note>(
  "comment",
  async (item, earlier) => {
    const note = { id: item.id, text: item.content, storedAt: 0 };
    const act = () => {
      if (earlier) notes = notes.map((other) => (other.id === earlier.id ? note : other));
      else notes.push({ ...note, storedAt: Date.now() });
    };
    await (faults.shift() ?? ((done) => done()))(act);
    return note;
  },
  {
    async find({ id }) {
      if (Date.now() < blindUntil) return offline();
      return notes.find((note) => note.id === id && note.storedAt + listingTime <= Date.now());
    },
    remove: async ({ id }) => {
      notes = notes.filter((note) => note.id !== id);
    },
  },
);

const troubles: Record<string, (act: () => void) => unknown> = {
  "its answer is lost": (act) => {
    act();
    return offline();
  },
  "it never arrives": offline,
  "it arrives 3 s after the line broke": (act) => {
    setTimeout(act, 3000);
    return offline();
  },
  "it takes 8 s": (act) => new Promise<void>((resolve) => setTimeout(() => resolve(act()), 8000)),
  "nobody waits any longer, and it arrives 20 s later": (act) => {
    setTimeout(act, 20_000);
    return Promise.reject(Object.assign(new Error(), { name: "TimeoutError" }));
  },
  "it is refused": refuse,
  "the server stores it, and fails": (act) => {
    act();
    return refuse();
  },
};
const deeds: Record<string, { act: (id: string) => unknown; left: string[] }> = {
  "left alone": { act: () => {}, left: ["a"] },
  changed: { act: (id) => noteSender.revise(id, "b"), left: ["b"] },
  "changed twice": {
    act: (id) => {
      noteSender.revise(id, "b");
      setTimeout(() => noteSender.revise(id, "c"), 200);
    },
    left: ["c"],
  },
  "changed and changed back": {
    act: (id) => {
      noteSender.hold(id);
      noteSender.revise(id, "a");
    },
    left: ["a"],
  },
  "opened and closed": {
    act: (id) => {
      noteSender.hold(id);
      setTimeout(() => noteSender.retry(id), 5000);
    },
    left: ["a"],
  },
  "given up": { act: (id) => noteSender.discard(id), left: [] },
};

test.each(Object.keys(troubles).flatMap((trouble) => Object.keys(deeds).map((deed) => ({ trouble, deed }))))(
  "what is $deed while $trouble ends as its author wants it, also after a reload",
  async ({ trouble, deed }) => {
    for (const moment of [0, 1, 4000]) {
      for (const isReloaded of [false, true]) {
        notes = [];
        faults = [troubles[trouble]!, troubles[trouble]!];
        // So that it still waits by then.
        blindUntil = Date.now() + (moment > 1 ? 5000 : 0);
        const rows = keepRows();
        const { id } = noteSender.add("a");
        await vi.advanceTimersByTimeAsync(moment);
        deeds[deed]!.act(id);
        await vi.advanceTimersByTimeAsync(500);
        if (isReloaded) {
          signedOut.send();
          await Outbox.Instance.resume({});
        }
        await vi.advanceTimersByTimeAsync(200_000);
        const texts = notes.map(({ text }) => text);
        expect({ moment, isReloaded, texts, kept: rows.size }).toMatchObject({
          texts: deeds[deed]!.left,
          kept: 0,
        });
      }
    }
  },
);

test("what can't be looked for any more, as in an org that its author has left, holds nobody", async () => {
  notes = [];
  faults = [offline];
  blindUntil = 0;
  const find = vi.spyOn(noteSender.lookBack!, "find").mockRejectedValue(new Refusal("Members only"));
  noteSender.add("a");
  noteSender.add("b");
  await vi.advanceTimersByTimeAsync(20_000);
  expect(notes).toMatchObject([{ text: "b" }]);
  expect(noteSender.items).toMatchObject([{ content: "a", state: "refused" }]);
  find.mockRestore();
  await vi.advanceTimersByTimeAsync(60_000);
  expect(notes.map(({ text }) => text)).toEqual(["b", "a"]);
});

test("what is sent while the line comes back is looked for, what was only tried without a line is not", async () => {
  const line = vi.spyOn(navigator, "onLine", "get").mockReturnValue(false);
  notes = [];
  blindUntil = 0;
  const comeBack = (act: () => void) => {
    line.mockReturnValue(true);
    act();
    return offline();
  };
  faults = [offline, offline, comeBack];
  const { id } = noteSender.add("a");
  await sent();
  expect(noteSender.items).toMatchObject([{ id, state: "failed", tried: undefined }]);
  await vi.advanceTimersByTimeAsync(60_000);
  expect(notes).toHaveLength(1);
  expect(noteSender.items).toEqual([]);
});

/** The device's table, without a device. */
function keepRows(): Map<string, unknown> {
  const rows = new Map<string, { id: string }>();
  vi.spyOn(DeviceTable.prototype, "put").mockImplementation((row) => void rows.set(row.id, row));
  vi.spyOn(DeviceTable.prototype, "delete").mockImplementation((id) => void rows.delete(id));
  vi.spyOn(DeviceTable.prototype, "read").mockImplementation(async () => [...rows.values()]);
  return rows;
}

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

test.each([
  { end: "page ends", act: () => signedOut.send(), left: ["a1"] },
  { end: "author signs out", act: () => SessionOwner.Instance.forget(), left: [] },
])("what is written in the moment in which its $end: $left go out from the next page, once", async (row) => {
  localStorage.clear();
  sender.add("a1");
  row.act();
  for (const expected of [row.left, []]) {
    attempts = [];
    vi.resetModules();
    const next = await import("./Outbox");
    const { OutboxSender } = await import("./OutboxSender");
    new OutboxSender<string>("chat", async ({ content }) => void attempts.push(content));
    await next.Outbox.Instance.resume({});
    await vi.advanceTimersByTimeAsync(60_000);
    expect(attempts).toEqual(expected);
  }
});

test("of several windows, one goes on with what a closed one left", async () => {
  const ends = new Map<string, Promise<unknown>>();
  const request = (name: string, act: () => Promise<unknown>) => {
    const end = (ends.get(name) ?? Promise.resolve()).then(act);
    ends.set(name, end);
    return end;
  };
  Object.defineProperty(navigator, "locks", { value: { request }, configurable: true });
  const heirs: string[] = [];
  for (const window of ["second", "third"]) {
    vi.resetModules();
    const { browserWindow } = await import("./browserWindow");
    browserWindow.whenClosed("first", async () => void heirs.push(window));
  }
  await sent();
  expect(heirs).toEqual(["second"]);
  Reflect.deleteProperty(navigator, "locks");
});
