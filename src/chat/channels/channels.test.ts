/*
 * Checks the rules for managed channels and the record store that the channel lists read from. The
 * tests put lines into channelRecords, let fakePlatform play the server, run the channel, list or
 * settings service and then read the store again. Many of them turn on order: what was changed on
 * this device, what the server was asked before or after that, and which of the two the record
 * shows in the end. The services and the store are shared by the whole module, so the sign-out is
 * sent after each test.
 */
import { afterEach, describe, expect, test, vi } from "vitest";
import { AppContext } from "../../core/server/AppContext";
import { AsyncSocket } from "../../core/server/AsyncSocket";
import { fakePlatform } from "../../core/server/fakePlatform";
import { signedOut } from "../../core/server/sessionEvents";
import { type ChannelDisplay, userFromDirect } from "./ChannelDisplay";
import { ChannelListService } from "./ChannelListService";
import { ChannelService } from "./ChannelService";
import { ChannelSettingsService } from "./ChannelSettingsService";
import { channelRecords } from "./channelRecords";
import { filterFromStatus, iconFromStatus, isOpenAgain } from "./managedRules";

const me = "11111111-1111-4111-8111-111111111111";
const ann = "22222222-2222-4222-8222-222222222222";
/**
 * One hour apart. The tests of the rules pass the first as the time of handling, so a last write
 * at the second counts as newer and one at the first doesn't.
 */
const early = "2024-05-01T10:00:00Z";
const late = "2024-05-01T11:00:00Z";

afterEach(() => signedOut.send());

describe("a managed channel", () => {
  // Each row is handled at 10:00. A done channel written in at 11:00 moves from "complete" to
  // "active", while an escalated one stays out of "active" despite the same message. A filter that
  // the rules don't know shows nothing.
  test.each([
    { filter: "active", status: undefined, isShown: true },
    { filter: "active", status: "done", lastWrite: late, isShown: true },
    { filter: "active", status: "escalate", lastWrite: late, isShown: false },
    { filter: "complete", status: "done", isShown: true },
    { filter: "complete", status: "done", lastWrite: late, isShown: false },
    { filter: "archive", status: "archive", isShown: true },
    { filter: "unread", status: "done", isShown: false },
    { filter: "unread", status: "done", count: 1, isShown: true },
    { filter: "other", status: "done", isShown: false },
  ])(
    "$status, written $lastWrite, under $filter: $isShown",
    ({ filter, status, lastWrite, count, isShown }) => {
      expect(filterFromStatus(filter, status, early, lastWrite, count)).toBe(isShown);
    },
  );

  // The third row is written in at the very moment of handling, which isn't newer, so it keeps its
  // check mark. Without a status the icon is the one for pending.
  test.each([
    { status: "escalate", lastWrite: late, icon: "far fa-exclamation-circle" },
    { status: "done", lastWrite: late, icon: "far fa-circle" },
    { status: "done", lastWrite: early, icon: "far fa-check" },
    { status: null, lastWrite: late, icon: "far fa-circle" },
  ])("$status, written $lastWrite, shows $icon", ({ status, lastWrite, icon }) => {
    expect(iconFromStatus(status, early, lastWrite)).toBe(icon);
  });

  test("is handled at once, whatever the device's clock says, and open again when the server says no", async () => {
    AppContext.orgId = "o1";
    // The request itself succeeds here, but its result is a refusal, which has to undo the change
    // just like a failed request would.
    fakePlatform({ updateManagedChannelStatus: { updateManagedChannelStatus: { result: false } } });
    learn({ channelId: "c1", managedStatus: "pending", managedLatest: early, lastWrite: late });
    // Not awaited yet: the record is read while the request is still on its way, so this holds
    // only if the store changes before the server answers.
    const update = ChannelService.Instance.updateManagedStatus("c1", "done");
    const { managedStatus, managedLatest } = channelRecords.get("c1")!;
    expect(managedStatus).toBe("done");
    // The new time of handling must not lie before the last message. With an earlier one, a
    // channel marked as done would count as open again at once.
    expect(isOpenAgain(managedStatus, managedLatest, late)).toBe(false);
    await update;
    // Both fields have to go back together: the old status with the new time would hide that
    // somebody wrote at 11:00, after the handling at 10:00.
    expect(channelRecords.get("c1")).toMatchObject({ managedStatus: "pending", managedLatest: early });
  });
});

/**
 * Plays an answer that was asked for just now. The record is spread last, so a test can replace
 * the default of being listed, even with undefined.
 */
const learn = (record: { channelId: string } & Partial<ChannelDisplay>) =>
  channelRecords.learn(channelRecords.now, [{ isListed: true, ...record }]);
const listed = () => channelRecords.list.map(({ channelId }) => channelId);

test("the list has the contacts and the groups that the server names, and nobody who is among them no more", async () => {
  AppContext.orgId = "o1";
  AppContext.profile = { id: me } as never;
  // The same function works in both directions: here it gets a person and gives the channel's id,
  // and below the record is expected to name that person as its userId.
  const contact = { channelId: userFromDirect(ann), kind: "direct", lastMessage: "Hi", lastWrite: late };
  const group = { id: "group", kind: "group", name: "Runners" };
  let contacts = [contact, { ...contact, channelId: "archived elsewhere" }];
  fakePlatform({
    // A function, so that each request reads the variable anew: assigning other contacts below
    // changes the server's next answer.
    channelSettings: () => ({ channelSettings: contacts }),
    channels: { channels: { entries: [group] } },
  });
  ChannelListService.Instance.start("o1");
  await ChannelListService.Instance.refresh();
  expect(listed()).toEqual([contact.channelId, "archived elsewhere", "group"]);
  expect(channelRecords.list[0]).toMatchObject({ userId: ann, message: "Hi" });
  contacts = [contact];
  await ChannelListService.Instance.refresh();
  // The contact that the second answer left out is gone, while the group, which comes from the
  // other request, stays.
  expect(listed()).toEqual([contact.channelId, "group"]);
  // A server that is still gathering them names nobody, however often it is asked.
  contacts = [];
  await ChannelListService.Instance.refresh();
  await ChannelListService.Instance.refresh();
  expect(listed()).toEqual([contact.channelId, "group"]);
});

test("what was just added is listed soon, also by a server that needs five seconds for it", async () => {
  vi.useFakeTimers();
  AppContext.orgId = "o1";
  AppContext.profile = { id: me } as never;
  const group = { id: "group", kind: "ad-hoc", name: "Runners" };
  // Taken from the faked clock, which moves only when the test advances it, so the five seconds
  // below are exact.
  const addedAt = Date.now();
  fakePlatform({
    channelSettings: { channelSettings: [] },
    channels: () => ({ channels: { entries: Date.now() < addedAt + 5000 ? [] : [group] } }),
  });
  ChannelListService.Instance.start("o1");
  // Not awaited, because the clock stands still until the next line moves it on.
  void ChannelListService.Instance.lookAgain();
  // The server names the group from 5000 ms on, which leaves one second in which a further look
  // has to happen. The async variant also lets promises settle between the timers.
  await vi.advanceTimersByTimeAsync(6000);
  expect(listed()).toEqual(["group"]);
});

test("whoever wrote and is no contact is listed, although the message was counted before the contacts were read", async () => {
  AppContext.orgId = "o1";
  AppContext.profile = { id: me } as never;
  const contact = { channelId: userFromDirect(ann), kind: "direct" };
  const contacts = [{ ...contact, channelId: "somebody else" }];
  fakePlatform({
    channelSettings: () => ({ channelSettings: contacts }),
    channels: { channels: { entries: [] } },
    // The server lists the writer only after it was told to add the contact. So the test passes
    // only if checking the list leads to this request and the contacts are taken over after it.
    modifyChannelSettings: () => {
      contacts.push(contact);
      return { modifyChannelSettings: { result: true } };
    },
  });
  vi.spyOn(AsyncSocket.Instance, "isOpen", "get").mockReturnValue(true);
  ChannelListService.Instance.start("o1");
  // Known from its unread message, but not yet named by any list: undefined replaces the helper's
  // default of true.
  learn({ ...contact, unread: 1, isListed: undefined });
  void ChannelListService.Instance.verifyList();
  await vi.waitFor(() => expect(listed()).toContain(contact.channelId));
});

test("a contact leaves the list at once, and comes back when the server has not removed it", async () => {
  AppContext.orgId = "o1";
  AppContext.profile = { id: me } as never;
  const channelId = userFromDirect(ann);
  let contacts = [{ channelId }];
  fakePlatform({
    modifyChannelSettings: () => new Response("", { status: 500 }),
    channelSettings: () => ({ channelSettings: contacts }),
  });
  learn({ channelId });
  const remove = () => ChannelSettingsService.Instance.modifyList([], [ann]);
  const removal = remove();
  // Checked before the removal is awaited, so the contact must be gone while the request is still
  // running.
  expect(listed()).toEqual([]);
  await expect(removal).rejects.toThrow();
  expect(listed()).toEqual([channelId]);

  // Only the answer got lost.
  contacts = [];
  // The request fails with 500 again, but now the server's list no longer names the contact. The
  // call resolves instead of throwing, so what counts is the list and not the lost answer.
  await remove();
  expect(listed()).toEqual([]);
});

test("an answer says nothing of what happened after it was asked for", async () => {
  learn({ channelId: "written", message: "Old" });
  learn({ channelId: "archived" });
  learn({ channelId: "quiet", message: "Old" });
  // Taken before the changes below: an answer to a question of this moment can't know of them.
  const askedAt = channelRecords.now;
  channelRecords.change(["written"], { message: "New", lastWrite: late });
  // Replaced as soon as the promise below is made, since its executor runs at once. Calling it
  // later ends the save at a moment that the test chooses.
  let answer = (_: object) => {};
  const archiving = channelRecords.save(
    ["archived"],
    { isListed: false },
    new Promise((resolve) => {
      answer = (data) => resolve({ data });
    }),
  );
  const lines = ["written", "archived", "quiet"].map((channelId) => ({
    channelId,
    message: "Stale",
    isListed: true,
  }));
  channelRecords.learn(askedAt, lines);
  // This one is asked for after the change but while the save is still running, so it must not
  // bring the archived chat back either.
  channelRecords.learn(channelRecords.now, lines.slice(1, 2));
  // The chat that changed keeps its message, the untouched one takes the server's, and the
  // archived one is missing.
  expect(channelRecords.list.map(({ message }) => message)).toEqual(["New", "Stale"]);
  // Asked for during the save and learned after it: the server may have answered before it carried
  // out the change, so this answer still says nothing about the archiving.
  const askedDuring = channelRecords.now;
  answer({ modifyChannelSettings: { result: true } });
  await archiving;
  channelRecords.learn(askedDuring, lines);
  expect(listed()).not.toContain("archived");
});

test("a chat that is being marked as read still learns its last message", async () => {
  learn({ channelId: "open", message: "Old", unread: 2 });
  const askedAt = channelRecords.now;
  // Only the unread count is being saved, so only that field is shielded from older answers, and
  // the message of the same line is taken over.
  const reading = channelRecords.save(["open"], { unread: 0 }, Promise.resolve());
  const line = { channelId: "open", unread: 3 };
  channelRecords.learn(askedAt, [{ ...line, message: "Newer" }]);
  expect(channelRecords.get("open")).toMatchObject({ message: "Newer", unread: 0 });
  await reading;
  // The save is over, but the question is older than it, so its count of 3 still loses against 0.
  channelRecords.learn(askedAt, [{ ...line, message: "Newest" }]);
  expect(channelRecords.get("open")).toMatchObject({ message: "Newest", unread: 0 });
});

test("the latest written comes first; at the same moment a direct chat, and at last those without a message", () => {
  learn({ channelId: "empty" });
  learn({ channelId: "old", lastWrite: early });
  learn({ channelId: "group", lastWrite: late });
  learn({ channelId: "direct", kind: "direct", lastWrite: late });
  learn({ channelId: "in the same second", lastWrite: "2024-05-01T11:00:00.900Z" });
  // The store compares fractions of a second: 11:00:00.900 comes before 11:00:00. The direct chat
  // comes before the group although it was learned later.
  expect(listed()).toEqual(["in the same second", "direct", "group", "old", "empty"]);
});
