/*
 * Runs the chat panel and the send queue against a started test platform and makes its requests
 * fail on purpose, to compare what is shown with what is stored. Platform, account and channel are
 * shared by all tests, and messages of one test can remain for the next. That is why tests note
 * the stored or shown texts first and compare with these, while each test opens and closes a panel
 * of its own.
 */
import { afterAll, beforeAll, beforeEach, expect, test, vi } from "vitest";
import { idOf } from "../../../sandbox/ids";
import { AppContext } from "../../core/server/AppContext";
import { AsyncSocket } from "../../core/server/AsyncSocket";
import { TestPlatform } from "../../core/server/TestPlatform";
import { ChannelId } from "../../core/support/records/ChannelId";
import { PacketService } from "../transport/PacketService";
import { SendQueue } from "../transport/SendQueue";
import { ReadPositionService } from "../unread/ReadPositionService";
import { UnreadLists } from "../unread/UnreadLists";
import { ChatPanel } from "./ChatPanel";

let platform: TestPlatform;
let channel: string;

/**
 * Tells the platform which fault to produce. It has to be awaited before the request that it is
 * meant for, or that request could get through unharmed.
 */
const tell = (fault: object) =>
  fetch(`${platform.address}/sandbox/faults`, { method: "POST", body: JSON.stringify(fault) });

/** All that the server lists, oldest first. */
async function storedTexts(after?: string): Promise<(string | null)[]> {
  // A page runs from the newest message to the oldest, and its cursor leads to older ones. The
  // older pages are therefore put in front, and each page is reversed.
  const { packets, cursor } = await PacketService.Instance.page({ channel, count: 100, after });
  return [...(cursor ? await storedTexts(cursor) : []), ...packets.map(({ body }) => body).reverse()];
}
/** It may list them a little later. */
const expectStored = (texts: (string | null)[]) =>
  vi.waitFor(async () => expect(await storedTexts()).toEqual(texts), { timeout: 15_000 });

beforeAll(async () => {
  platform = await TestPlatform.start();
  await platform.signIn("member@demo.test");
  channel = ChannelId.xorUid(AppContext.userId, idOf("trainer@demo.test"))!;
  AsyncSocket.Instance.openSocket();
});
afterAll(() => platform.stop());

let panel: ChatPanel;
let close: () => void;
const shownTexts = () => panel.state.packets.map(({ body }) => body).reverse();

beforeEach(async () => {
  panel = new ChatPanel(channel, PacketService.Instance);
  close = panel.open();
  await vi.waitFor(() => expect(panel.state.isLoaded).toBe(true));
  // Vitest runs a function that beforeEach returns after the test, so the panel is closed even
  // when the test failed.
  return () => close();
});

test.each([
  { when: "the line is fine" },
  { when: "an answer gets lost after the message was stored", fault: { match: "POST /channel", lose: true } },
  { when: "the server fails", fault: { match: "POST /channel", status: 500, times: 2 } },
  { when: "the connection breaks", fault: { match: "POST /channel", drop: true } },
  { when: "the live connection drops", fault: { socket: "close" } },
])("messages are stored and shown once, in order, when $when", async ({ when, fault }) => {
  const before = await storedTexts();
  if (fault) await tell(fault);
  const texts = ["one", "two", "three"].map((number) => `${number}: ${when}`);
  for (const text of texts) SendQueue.send({ channel, msg: { text } });
  // Nothing is awaited between sending and this check: the messages have to be in the panel at
  // once, before any answer.
  expect(shownTexts().slice(-3)).toEqual(texts);
  // An empty queue means that nothing is left to send, so the lists compared below can no longer
  // gain a repeated attempt.
  await vi.waitFor(() => expect(SendQueue.ofChannel(channel)).toEqual([]), { timeout: 15_000 });
  await expectStored([...before, ...texts]);
  await panel.refresh();
  expect(shownTexts()).toEqual([...before, ...texts]);
  // Deleting one deletes what is stored.
  expect(panel.state.packets[0]!.id).not.toBe(panel.state.packets[0]!.key);
  // The panel's list starts with the newest message, so this deletes "three", and "one" and "two"
  // remain.
  await panel.deletePacket(panel.state.packets[0]!);
  await expectStored([...before, ...texts.slice(0, 2)]);
});

test.each([
  { when: "its answer got lost", fault: { lose: true } },
  { when: "the server is still at it", fault: { delay: 1000 } },
])("a message deleted while $when is stored nowhere", async ({ fault }) => {
  const before = await storedTexts();
  const shownBefore = shownTexts();
  await tell({ match: "POST /channel", ...fault });
  const { id } = SendQueue.send({ channel, msg: { text: "Not this" } });
  // Gives the request time to leave. With a delay of 1000 ms the server is still busy after these
  // 300 ms, so the deletion meets a message that has no answer yet.
  await new Promise((resolve) => setTimeout(resolve, 300));
  await panel.deletePacket(panel.state.packets.find(({ key }) => key === id)!);
  expect(shownTexts()).toEqual(shownBefore);
  // By now 1300 ms have passed since sending, more than the delay of 1000 ms. An earlier look
  // could find nothing merely because the message had not been stored yet.
  await new Promise((resolve) => setTimeout(resolve, 1000));
  await expectStored(before);
});

test("a deletion whose answer got lost is none that failed", async () => {
  SendQueue.send({ channel, msg: { text: "Delete me" } });
  await vi.waitFor(async () => expect((await storedTexts()).at(-1)).toBe("Delete me"));
  await panel.refresh();
  const [packet] = panel.state.packets;
  // The answer to the removal is lost, yet deletePacket must not reject: a rejection would end the
  // test here.
  await tell({ match: "removePacket", lose: true });
  await panel.deletePacket(packet!);
  expect(shownTexts().at(-1)).not.toBe("Delete me");
});

test("a message that the server refuses to delete stays in sight, however often it is asked", async () => {
  await tell({ match: "POST /channel", delay: 500 });
  const { id } = SendQueue.send({ channel, msg: { text: "Mine for good" } });
  const own = () => panel.state.packets.find(({ key }) => key === id);
  // Three refusals are set up for the three deletions asked below: one while the message is still
  // on its way, and two in the loop.
  await tell({ match: "removePacket", status: 403, times: 3 });
  await new Promise((resolve) => setTimeout(resolve, 100));
  await panel.deletePacket(own()!);
  expect(own()).toBeUndefined();
  // The first deletion resolved and hid the message before the server had refused. The refusal has
  // to bring it back under the same key.
  await vi.waitFor(() => expect(own()).toBeDefined(), { timeout: 15_000 });
  // Now that the message is back, a refusal reaches the caller as a rejection, and the message
  // still stays.
  for (let attempt = 0; attempt < 2; attempt++) await expect(panel.deletePacket(own()!)).rejects.toThrow();
  await panel.refresh();
  expect(own()).toBeDefined();
});

test("the message up to which somebody has read counts as read", async () => {
  // Some servers count one's own, too.
  const [newest] = panel.state.packets;
  await ReadPositionService.Instance.tellOtherDevices(channel, AppContext.orgId, newest!.time);
  const unread = async () => (await UnreadLists.Instance.ofOrg(AppContext.orgId))?.map(({ id }) => id);
  await vi.waitFor(async () => expect(await unread()).not.toContain(channel), { timeout: 10_000 });
});

test("news that somebody can't see any more go from their sight, and stay with the others", async () => {
  // Needs a message of somebody else in the channel; without one there is nothing to clean up.
  const theirs = panel.state.packets.find(({ userId }) => userId !== AppContext.userId)!;
  await panel.cleanUp(theirs);
  expect(shownTexts()).not.toContain(theirs.body);
  // cleanUp takes the message from this panel only, so the server must still list it.
  expect(await storedTexts()).toContain(theirs.body);
});
