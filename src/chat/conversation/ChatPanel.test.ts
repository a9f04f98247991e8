import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { AsyncSocket } from "../../core/server/AsyncSocket";
import { EventBus } from "../../core/support/events/EventBus";
import { currentContext } from "../../core/support/records/currentContext";
import { channelRecords } from "../channels/channelRecords";
import { packetFromRecord } from "../transport/Packet";
import type { PacketSource } from "../transport/PacketService";
import { SendQueue } from "../transport/SendQueue";
import { ChatPanel } from "./ChatPanel";

/** Newest first. */
let stored: string[];
let receive: (frame: unknown) => void;
let failures = 0;
let panel: ChatPanel;
let close: () => void;

/** Of messages in a row, how many share a time. */
let atOnce = 1;
const record = (id: string) => {
  const time = Math.floor(Number(id) / atOnce) * atOnce * 1000;
  return { id, createdAt: new Date(time).toISOString() };
};
const source: PacketSource = {
  async page({ count = 20, after = "0" }) {
    if (failures-- > 0) throw new Error("Offline");
    const end = Number(after) + count;
    const packets = stored.slice(Number(after), end).map((id) => packetFromRecord(record(id) as never));
    return { packets, cursor: end < stored.length ? String(end) : undefined };
  },
  deletePacket: async () => {},
};
const range = (from: number, to: number) =>
  Array.from({ length: to - from + 1 }, (_, index) => String(to - index));
const shown = () => panel.state.packets.map(({ id }) => id);

beforeEach(async () => {
  vi.useFakeTimers();
  vi.spyOn(AsyncSocket.Instance, "subscribe").mockImplementation((fn) => {
    receive = fn as typeof receive;
    return "";
  });
  vi.spyOn(AsyncSocket.Instance, "isOpen", "get").mockReturnValue(true);
  failures = 0;
  stored = range(1, 300);
  panel = new ChatPanel("c", source);
  close = panel.open();
  await vi.advanceTimersByTimeAsync(0);
});

afterEach(() => close());

function receiveNewest(): void {
  const { id, createdAt } = record(stored[0]!);
  const payload = { action: "message", uid: id, data: "{}", channel: { uid: "c" } };
  receive({ event: "lumaro.chat", payload, source: {}, timestamp: createdAt });
}

test("what was missed is read, also when a live message comes before it", async () => {
  stored = range(1, 450);
  receiveNewest();
  EventBus.sendImmediately(EventBus.SystemConnected);
  await vi.advanceTimersByTimeAsync(0);
  expect(shown().length).toBeGreaterThan(150);
  expect(shown()).toEqual(range(Number(shown().at(-1)), 450));
});

test("where no live connection comes through, whoever looks sees a new message within seconds", async () => {
  vi.spyOn(AsyncSocket.Instance, "isOpen", "get").mockReturnValue(false);
  const isHidden = vi.spyOn(document, "hidden", "get").mockReturnValue(true);
  const page = vi.spyOn(source, "page");
  stored = range(1, 301);
  await vi.advanceTimersByTimeAsync(60_000);
  expect(page).not.toHaveBeenCalled();
  isHidden.mockReturnValue(false);
  await vi.advanceTimersByTimeAsync(15_000);
  expect(shown()[0]).toBe("301");

  // A server that is ill is asked ever more rarely.
  page.mockClear();
  failures = 100;
  await vi.advanceTimersByTimeAsync(600_000);
  expect(page.mock.calls.length).toBeLessThan(15);
});

test("nothing is missed between messages that share a second", async () => {
  atOnce = 10;
  close();
  panel = new ChatPanel("c", source);
  close = panel.open();
  await vi.advanceTimersByTimeAsync(0);
  for (let latest = 300; latest < 700; latest += 35) {
    stored = range(1, latest);
    await panel.refresh();
    expect(shown()).toEqual(range(Number(shown().at(-1)), latest));
  }
  atOnce = 1;
});

test("a message that the list of chats tells of already is read as soon as the conversation has it", async () => {
  const lastWrite = record("310").createdAt;
  channelRecords.learn(channelRecords.now, [{ channelId: "c", lastWrite }]);
  await vi.advanceTimersByTimeAsync(1500);
  expect(shown()[0]).toBe("300");
  stored = range(1, 310);
  await vi.advanceTimersByTimeAsync(1500);
  expect(shown()[0]).toBe("310");

  // Of one that was deleted there is nothing to read, however often the line changes.
  const page = vi.spyOn(source, "page");
  channelRecords.change(["c"], { lastWrite: record("320").createdAt });
  await vi.advanceTimersByTimeAsync(10_000);
  channelRecords.change(["c"], { unread: 0 });
  await vi.advanceTimersByTimeAsync(10_000);
  expect(page).toHaveBeenCalledTimes(3);
  channelRecords.change(["c"], { lastWrite: record("321").createdAt });
  await vi.advanceTimersByTimeAsync(500);
  stored = range(1, 321);
  await vi.advanceTimersByTimeAsync(1000);
  expect(shown()[0]).toBe("321");
  channelRecords.clear();
});

test("a message whose sending told no id is deleted under the one that the lists tell", async () => {
  const payload = JSON.stringify({ sendingId: "mine" });
  const packet = packetFromRecord({ ...record("300"), id: "mine", payload } as never);
  vi.spyOn(source, "page")
    .mockResolvedValueOnce({ packets: [] })
    .mockResolvedValueOnce({ packets: [{ ...packet, id: "300" }] });
  const deletion = vi.spyOn(source, "deletePacket");
  const deleted = panel.deletePacket(packet);
  await vi.advanceTimersByTimeAsync(1500);
  await deleted;
  expect(deletion.mock.calls).toEqual([["300"]]);
});

test("of many missed messages the newest show first, and the others follow", async () => {
  const known = shown().length;
  stored = range(1, 1300);
  const seen: string[][] = [];
  const stop = panel.listen(() => seen.push(shown()));
  EventBus.sendImmediately(EventBus.SystemConnected);
  await vi.advanceTimersByTimeAsync(0);
  stop();
  expect(seen[0]![0]).toBe("1300");
  expect(seen[0]!.length).toBeLessThan(known + 200);
  expect(shown()).toEqual(range(300 - known + 1, 1300));
});

test("a reading that fails is repeated by itself", async () => {
  stored = range(1, 302);
  failures = 2;
  EventBus.sendImmediately(EventBus.SystemConnected);
  await vi.advanceTimersByTimeAsync(20_000);
  expect(shown()[0]).toBe("302");
});

test("older pages come one at a time, and again after a failure", async () => {
  const count = shown().length;
  failures = 1;
  await panel.loadOlder();
  expect(panel.state.olderError).toBeDefined();
  await Promise.all([panel.loadOlder(), panel.loadOlder()]);
  expect(shown()).toEqual(range(300 - 2 * count + 1, 300));
});

test("whoever returns after a long time begins at the newest messages", async () => {
  close();
  stored = range(1, 900);
  close = panel.open();
  await vi.advanceTimersByTimeAsync(0);
  expect(shown()[0]).toBe("900");
  expect(shown().length).toBeLessThan(50);
});

test("whoever returns finds no message that was deleted meanwhile, however old", async () => {
  await panel.loadOlder();
  const deleted = shown().at(-1);
  close();
  stored = stored.filter((id) => id !== deleted);
  close = panel.open();
  await vi.advanceTimersByTimeAsync(0);
  await panel.loadOlder();
  expect(shown()).toEqual(stored.slice(0, shown().length));
});

test.each([0, 100])(
  "whoever reads further up before the %i messages that they missed are there keeps their place",
  async (missed) => {
    await panel.loadOlder();
    const known = shown();
    close();
    stored = range(1, 300 + missed);
    close = panel.open();
    panel.look(false);
    await vi.advanceTimersByTimeAsync(0);
    expect(shown()).toEqual(range(Number(known.at(-1)), 300 + missed));

    // What was deleted goes once they are back at the end.
    stored = stored.filter((id) => id !== known.at(-1));
    panel.look(true);
    await panel.refresh();
    expect(shown()).not.toContain(known.at(-1));
  },
);

test("nothing counts as seen before it was read in this visit", async () => {
  expect(panel.state.seenUntil).toBeDefined();
  close();
  expect(panel.state.seenUntil).toBeUndefined();
  close = panel.open();
  expect(panel.state.seenUntil).toBeUndefined();
  await vi.advanceTimersByTimeAsync(0);
  expect(panel.state.seenUntil).toBeDefined();
});

test("one's own messages are seen as well, and known as such", async () => {
  currentContext.userId = "me";
  const own = packetFromRecord({ ...record("301"), userId: "me" } as never);
  vi.spyOn(source, "page").mockResolvedValue({ packets: [own] });
  await panel.refresh();
  expect(panel.state).toMatchObject({ seenUntil: own.time, isAnswered: true });
  // The answer can come while somebody reads further up.
  panel.look(false);
  expect(panel.state).toMatchObject({ seenUntil: own.time, isAnswered: false });
});

test("a message that the server took counts as sent at once, and finds its place without a live event", async () => {
  const listen = vi.spyOn(SendQueue, "listen");
  const stop = panel.open();
  const message = { id: "local", lane: "c", state: "sent", writtenAt: 301_000, files: [], content: {} };
  listen.mock.lastCall![0](message as never, { uid: "301" });
  expect(panel.state.packets[0]).toMatchObject({ id: "301", key: "local", sending: undefined });
  stored = range(1, 302);
  receiveNewest();
  await vi.advanceTimersByTimeAsync(1500);
  expect(shown().slice(0, 3)).toEqual(["302", "301", "300"]);
  stop();
});
