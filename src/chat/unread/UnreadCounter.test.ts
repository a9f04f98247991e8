import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { signedOut } from "../../core/server/sessionEvents";
import { EventBus } from "../../core/support/EventBus";
import { InboxService } from "../../dispatch/inbox/InboxService";
import { UnreadCounter } from "./UnreadCounter";
import { UnreadLists } from "./UnreadLists";
import { unreadStats } from "./unreadStats";

const inbox = { data: { start: { count: 2, entity: null }, active: { count: 5, entity: null } } };
const lists = UnreadLists.Instance;

beforeEach(() => {
  vi.useFakeTimers();
  vi.spyOn(lists, "ofOrg").mockResolvedValue([
    { id: "chat", count: 3, kind: "group", lastRead: null },
    { id: "me", count: 4, kind: "self", lastRead: null },
  ]);
  vi.spyOn(lists, "everywhere").mockResolvedValue([{ id: "chat", count: 9 } as never]);
  vi.spyOn(InboxService.Instance, "readCount").mockResolvedValue(inbox as never);
});

afterEach(() => {
  signedOut.send();
  vi.restoreAllMocks();
  vi.useRealTimers();
});

test("counts the org without the own channel, and keeps a number whose question fails", async () => {
  const counter = new UnreadCounter();
  counter.init("org");
  await vi.advanceTimersByTimeAsync(0);
  expect(unreadStats.current).toMatchObject({ orgCount: 3, selfCount: 4, globalCount: 9, unified: 7 });

  vi.mocked(lists.everywhere).mockRejectedValue(new Error("offline"));
  counter.refreshOrgNumbers();
  await vi.advanceTimersByTimeAsync(5000);
  expect(unreadStats.current.globalCount).toBe(9);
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
  expect(unreadStats.current).toMatchObject({ orgCount: 0, inboxStart: 0, globalCount: 9, unified: 9 });
});

test("a burst of pushes asks at once and once more at its end", async () => {
  new UnreadCounter().init("org");
  await vi.advanceTimersByTimeAsync(3000);
  vi.mocked(lists.ofOrg).mockClear();
  for (let push = 0; push < 5; push++) {
    EventBus.sendImmediately(EventBus.Notification);
    await vi.advanceTimersByTimeAsync(300);
  }
  expect(lists.ofOrg).toHaveBeenCalledTimes(1);
  await vi.advanceTimersByTimeAsync(3000);
  expect(lists.ofOrg).toHaveBeenCalledTimes(2);
});

test("an answer that comes after sign-out reaches nobody", async () => {
  new UnreadCounter().init("org");
  signedOut.send();
  await vi.advanceTimersByTimeAsync(100);
  expect(unreadStats.current.globalCount).toBe(0);
});
