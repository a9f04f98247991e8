/*
 * Drives `UnreadCounter` with fake timers and mocked server lists, and reads the results from
 * `unreadStats` and `channelRecords`. A test typically starts a counter with `init`, lets the
 * clock run until the first count has landed, changes what a mock answers, and sets off another
 * count by a refresh, a socket frame or an event. The waits follow the counter's debounces:
 * `refreshOrgNumbers` needs 2 seconds of quiet, `refresh` asks at once and again at the end of a
 * burst.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { PushService } from "../../core/device/PushService";
import { AppContext } from "../../core/server/AppContext";
import { AsyncEventName } from "../../core/server/AsyncEventName";
import { AsyncSocket } from "../../core/server/AsyncSocket";
import { fakePlatform } from "../../core/server/fakePlatform";
import { signedOut } from "../../core/server/sessionEvents";
import { Sounds } from "../../core/start/Sounds";
import { EventBus } from "../../core/support/events/EventBus";
import { InboxService } from "../../dispatch/inbox/InboxService";
import { channelRecords } from "../channels/channelRecords";
import { chatsOutdated } from "../channels/chatsOutdated";
import { markAllRead } from "./markAllRead";
import { ReadPositionService } from "./ReadPositionService";
import { UnreadCounter } from "./UnreadCounter";
import { UnreadLists } from "./UnreadLists";
import { unreadStats } from "./unreadStats";

const inbox = { data: { start: { count: 2, entity: null }, active: { count: 5, entity: null } } };
const lists = UnreadLists.Instance;

beforeEach(() => {
  vi.useFakeTimers();
  vi.spyOn(AsyncSocket.Instance, "isOpen", "get").mockReturnValue(true);
  vi.spyOn(lists, "ofOrg").mockResolvedValue([
    { id: "chat", count: 3, kind: "group", lastRead: null },
    { id: "me", count: 4, kind: "self", lastRead: null },
  ]);
  vi.spyOn(lists, "everywhere").mockResolvedValue([{ id: "chat", count: 9 } as never]);
  vi.spyOn(InboxService.Instance, "readCount").mockResolvedValue(inbox as never);
});

// Earlier counters stay subscribed to the shared events. Sign-out takes their org away, and
// without one `renew` asks nothing in the next test.
afterEach(() => signedOut.send());

test("counts the org without the own channel, and keeps a number whose question fails", async () => {
  const counter = new UnreadCounter();
  counter.init("org");
  await vi.advanceTimersByTimeAsync(0);
  // The own channel's 4 is taken off and the 2 new inbox entries are added: 9 - 4 + 2 = 7.
  expect(unreadStats.current).toMatchObject({ selfCount: 4, globalCount: 9, unified: 7 });

  vi.mocked(lists.everywhere).mockRejectedValue(new Error("offline"));
  counter.refreshOrgNumbers();
  await vi.advanceTimersByTimeAsync(5000);
  expect(unreadStats.current.globalCount).toBe(9);
});

test("where the platform leaves the lists out, nothing is unread any more", async () => {
  const counter = new UnreadCounter();
  counter.init("org");
  await vi.advanceTimersByTimeAsync(0);
  vi.mocked(lists.ofOrg).mockRestore();
  vi.mocked(lists.everywhere).mockRestore();
  // With the real methods back, a page whose `entries` are null becomes an empty list. That is
  // below the limit of 500 and so complete, which sets the channels it doesn't name to 0.
  fakePlatform({
    channelsUnreadOrg: { channelsUnreadOrg: { entries: null } },
    channelsUnreadAll: { channelsUnreadAll: { entries: null } },
  });
  counter.refreshOrgNumbers();
  await vi.advanceTimersByTimeAsync(5000);
  expect(unreadStats.current).toMatchObject({ selfCount: 0, globalCount: 0 });
  expect(channelRecords.get("chat")?.unread).toBe(0);
});

test("a server that tells its counts every few seconds is not asked each time", async () => {
  const subscribe = vi.spyOn(AsyncSocket.Instance, "subscribe");
  new UnreadCounter().init("org");
  await vi.advanceTimersByTimeAsync(3000);
  const [hear] = subscribe.mock.calls.find(([, event]) => event === AsyncEventName.GlobalCounts)!;
  vi.mocked(lists.ofOrg).mockClear();
  for (let seconds = 0; seconds < 60; seconds += 3) {
    hear({ event: AsyncEventName.GlobalCounts });
    await vi.advanceTimersByTimeAsync(3000);
  }
  expect(vi.mocked(lists.ofOrg).mock.calls.length).toBeLessThan(8);
});

// The rejection holds for one call and the test requests no refresh, so the 9 has to come from a
// question repeated without its help.
test("a number whose question failed comes by itself", async () => {
  vi.mocked(lists.everywhere).mockRejectedValueOnce(new Error("offline"));
  new UnreadCounter().init("org");
  await vi.advanceTimersByTimeAsync(2500);
  expect(unreadStats.current.globalCount).toBe(9);
});

// An answer of 499 is below the limit of 500 and so complete: the chat it leaves out drops from 3
// to 0. One of 500 may be cut off, so the chat keeps its 3.
test.each([
  { named: 499, left: 0 },
  { named: 500, left: 3 },
])("of a channel that is not among the $named unread ones, $left are left", async ({ named, left }) => {
  const counter = new UnreadCounter();
  counter.init("org");
  await vi.advanceTimersByTimeAsync(0);
  const others = Array.from({ length: named }, (_, index) => ({ id: `${index}`, count: 1, kind: "group" }));
  vi.mocked(lists.ofOrg).mockResolvedValue(others as never);
  counter.refreshOrgNumbers();
  await vi.advanceTimersByTimeAsync(5000);
  expect(channelRecords.get("chat")?.unread).toBe(left);
});

test("without network nothing of the org before is shown for another one", async () => {
  const counter = new UnreadCounter();
  counter.init("org");
  await vi.advanceTimersByTimeAsync(0);
  for (const question of [lists.ofOrg, lists.everywhere, InboxService.Instance.readCount]) {
    vi.mocked(question).mockRejectedValue(new Error("offline"));
  }
  counter.init("another");
  await vi.advanceTimersByTimeAsync(5000);
  // The global list covers all orgs, so its 9 outlives the change, while `init` puts `inboxStart`
  // back to 0: 9 - 0 + 0 = 9.
  expect(unreadStats.current).toMatchObject({ selfCount: 0, inboxStart: 0, globalCount: 9, unified: 9 });
});

test("the phone's icon keeps its number until the server has counted", async () => {
  const badge = vi.spyOn(PushService.Instance, "setBadgeCount").mockClear();
  vi.mocked(lists.everywhere).mockRejectedValueOnce(new Error("offline"));
  const counter = new UnreadCounter();
  counter.init("org");
  await vi.advanceTimersByTimeAsync(0);
  // The inbox may have its number by now, but only `countEverywhere` sets `isKnown`, and the badge
  // waits for that.
  expect(badge).not.toHaveBeenCalled();
  counter.refreshOrgNumbers();
  await vi.advanceTimersByTimeAsync(5000);
  // 9 unread messages and 2 inbox entries. Unlike in `unified`, the own channel's 4 is not taken
  // off.
  expect(badge).toHaveBeenLastCalledWith(11);
  signedOut.send();
  expect(badge).toHaveBeenLastCalledWith(0);
});

test("a burst of pushes asks at once and once more at its end", async () => {
  new UnreadCounter().init("org");
  // The debounce of the first count has to run out, or the first push would not be a leading call.
  await vi.advanceTimersByTimeAsync(3000);
  vi.mocked(lists.ofOrg).mockClear();
  for (let push = 0; push < 5; push++) {
    EventBus.sendImmediately(EventBus.Notification);
    await vi.advanceTimersByTimeAsync(300);
  }
  // The pushes came between 0 and 1.2 s, and it is now 1.5 s, so only the leading call has run.
  // The trailing one is due 2 s after the last push.
  expect(lists.ofOrg).toHaveBeenCalledTimes(1);
  await vi.advanceTimersByTimeAsync(3000);
  expect(lists.ofOrg).toHaveBeenCalledTimes(2);
});

test("an answer that comes after sign-out reaches nobody", async () => {
  new UnreadCounter().init("org");
  // The org is gone before the clock moves. `ask` compares the org it asked for with the current
  // one and drops the answer when they differ.
  signedOut.send();
  await vi.advanceTimersByTimeAsync(100);
  expect(unreadStats.current.globalCount).toBe(0);
});

test("what is read counts no more, also in an answer from before, and again when the server was not told", async () => {
  const counter = new UnreadCounter();
  counter.init("org");
  await vi.advanceTimersByTimeAsync(0);
  const mark = vi.spyOn(ReadPositionService.Instance, "updateReadPosition");
  counter.refreshOrgNumbers();
  mark.mockResolvedValue({ data: { updateChannelLastRead: true } });
  await counter.updateReadStatus("chat");
  expect(unreadStats.current.globalCount).toBe(0);

  // While the reading is recent, `askUnread` turns the server's count into 0 and asks again. Once
  // `listLag` has passed, the server's number is taken, and the chat has its 9 back.
  await vi.advanceTimersByTimeAsync(6000);
  expect(unreadStats.current.globalCount).toBe(9);
  mark.mockRejectedValue(new Error("offline"));
  // A rejected mark leaves `readAt` as it was, and the record gets its number back, so the chat
  // counts as before.
  await expect(counter.updateReadStatus("chat")).rejects.toThrow();
  expect(unreadStats.current.globalCount).toBe(9);
});

test("what was just read stays read when the chats are read anew, also where the server still counts it", async () => {
  const counter = new UnreadCounter();
  counter.init("org");
  await vi.advanceTimersByTimeAsync(3000);
  vi.spyOn(ReadPositionService.Instance, "updateReadPosition").mockResolvedValue({ data: {} } as never);
  await counter.updateReadStatus("chat");
  chatsOutdated.send();
  await vi.advanceTimersByTimeAsync(1500);
  expect(channelRecords.get("chat")?.unread).toBe(0);
  // The refresh ordered by the reading is due after 2 s, between the check at 1.5 s and the one at
  // 2.5 s.
  vi.mocked(lists.ofOrg).mockResolvedValue([{ id: "other", count: 1, kind: "group", lastRead: null }]);
  await vi.advanceTimersByTimeAsync(1000);
  expect(channelRecords.get("other")?.unread).toBe(1);
});

test("a chat stays read where the server counts it for seconds more, and what is new there counts at once", async () => {
  const subscribe = vi.spyOn(AsyncSocket.Instance, "subscribe");
  const counter = new UnreadCounter();
  // The constructor subscribes to chat frames last, so the latest call holds the callback that
  // leads to `handleChat`.
  const [receive] = subscribe.mock.calls.at(-1)!;
  counter.init("org");
  await vi.advanceTimersByTimeAsync(3000);
  vi.spyOn(ReadPositionService.Instance, "updateReadPosition").mockResolvedValue({ data: {} } as never);
  await counter.updateReadStatus("chat");
  await vi.advanceTimersByTimeAsync(4500);
  expect(unreadStats.current.globalCount).toBe(0);

  const payload = { action: "message", uid: "m1", channel: { uid: "chat", kind: "group" } };
  // A message from somebody else removes the chat from `readAt`, so the next count takes the
  // server's number instead of turning it into 0.
  receive({ event: "lumaro.chat", payload, source: { uid: "ann", kind: "" }, timestamp: "" } as never);
  await vi.advanceTimersByTimeAsync(2000);
  expect(unreadStats.current.globalCount).toBe(9);
});

test("chats that were just read are none of the unread ones, also where the server still counts them", async () => {
  vi.mocked(lists.everywhere).mockResolvedValue([{ id: "elsewhere", orgId: "other", count: 2 } as never]);
  // `markAllRead` works on the shared instance, so its readings would not reach a counter made
  // here.
  UnreadCounter.Instance.init("org");
  await vi.advanceTimersByTimeAsync(3000);
  vi.spyOn(ReadPositionService.Instance, "updateReadPosition").mockResolvedValue({ data: {} } as never);
  await UnreadCounter.Instance.updateReadStatus("elsewhere", "other");
  await markAllRead(["chat"]);
  await vi.advanceTimersByTimeAsync(3000);
  expect(unreadStats.current.globalList).toEqual([]);
  expect(channelRecords.get("chat")?.unread).toBe(0);
});

// Only direct messages sound, muted in the open chat, and one's own return from `handleChat`
// before that. The sound is chosen synchronously, so neither an org nor the clock is needed.
test.each([
  { message: "a direct one", kind: "direct", sounds: ["receive"] },
  { message: "one in the open chat", kind: "direct", isOpen: true, sounds: ["receive-muted"] },
  { message: "one to a group", kind: "ad-hoc", sounds: [] },
  { message: "one's own from another device", kind: "managed", sender: "me", sounds: [] },
])("$message sounds $sounds", ({ kind, isOpen, sender = "ann", sounds }) => {
  AppContext.profile = { id: "me" } as never;
  const subscribe = vi.spyOn(AsyncSocket.Instance, "subscribe");
  const play = vi.spyOn(Sounds, "playMediaUniversal").mockReturnValue();
  const counter = new UnreadCounter();
  const [receive] = subscribe.mock.calls.at(-1)!;
  if (isOpen) counter.freeze("c1");
  const payload = {
    action: "message",
    uid: "m1",
    body: "Hi",
    user_name: "Ann",
    channel: { uid: "c1", kind },
  };
  receive({ event: "lumaro.chat", payload, source: { uid: sender, kind: "" }, timestamp: "" } as never);
  expect(play.mock.calls).toEqual(sounds.map((sound) => [sound]));
});

test("an answer from one's other device has the chat counted anew", async () => {
  AppContext.profile = { id: "me" } as never;
  const subscribe = vi.spyOn(AsyncSocket.Instance, "subscribe");
  new UnreadCounter().init("org");
  const [receive] = subscribe.mock.calls.at(-1)!;
  // The record must have its 3 first: one's own message asks for a new count only where the record
  // shows something unread.
  await vi.advanceTimersByTimeAsync(3000);
  vi.mocked(lists.ofOrg).mockResolvedValue([]);
  const payload = { action: "message", uid: "m1", channel: { uid: "chat", kind: "group" } };
  receive({ event: "lumaro.chat", payload, source: { uid: "me", kind: "" }, timestamp: "" } as never);
  await vi.advanceTimersByTimeAsync(5000);
  expect(channelRecords.get("chat")?.unread).toBe(0);
});

// The message makes the awaited number 9 + 1 = 10. If the question 2 s later brings 10, nothing is
// awaited any more and `refreshAwaited` stays quiet. If it still brings 9, the chat stays awaited
// and a second question follows after `listLag`.
test.each([
  { seconds: 0, asked: 1 },
  { seconds: 4.5, asked: 2 },
])(
  "a message has its number soon, where the server counts it after $seconds s",
  async ({ seconds, asked }) => {
    const subscribe = vi.spyOn(AsyncSocket.Instance, "subscribe");
    const counter = new UnreadCounter();
    const [receive] = subscribe.mock.calls.at(-1)!;
    counter.init("org");
    await vi.advanceTimersByTimeAsync(3000);
    vi.mocked(lists.everywhere).mockClear();
    const count = () => vi.mocked(lists.everywhere).mockResolvedValue([{ id: "chat", count: 10 } as never]);
    setTimeout(count, seconds * 1000);
    const payload = { action: "message", uid: "m1", channel: { uid: "chat", kind: "group" } };
    receive({ event: "lumaro.chat", payload, source: { uid: "ann", kind: "" }, timestamp: "" } as never);
    await vi.advanceTimersByTimeAsync(20_000);
    expect(unreadStats.current.globalCount).toBe(10);
    // `orgOf` would ask this list too for a group without a record. The chat has one, so the calls
    // are those of the counting alone.
    expect(lists.everywhere).toHaveBeenCalledTimes(asked);
  },
);
