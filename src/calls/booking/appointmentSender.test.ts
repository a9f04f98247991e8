import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { AppContext } from "../../core/server/AppContext";
import { fakePlatform } from "../../core/server/fakePlatform";
import { fakeSession } from "../../core/server/fakeSession";
import { signedOut } from "../../core/server/sessionEvents";
import { dayjs } from "../../core/support/dates/dates";
import { fakeDispatchPage } from "../../dispatch/service/fakeDispatchPage";
import { LocalDispatches } from "../../dispatch/service/LocalDispatches";
import { settleTime } from "../../dispatch/service/readDispatch";
import { notices } from "../../ui/notices/notices";
import { appointmentSender, bookingScreens } from "./appointmentSender";
import { type AppointmentPurpose, buildAppointment } from "./buildAppointment";

const room = { createMeetingRoom: { id: "r1", result: true } };
const saved = { createUserDispatch: { id: "d1", result: true, error: null } };
const marked = { addAction: { result: true, error: null } };
const ended = vi.fn();

function book(slot = 14.5, purpose: AppointmentPurpose = {}) {
  appointmentSender.add({
    name: "",
    dispatch: buildAppointment(dayjs("2026-03-29"), slot, purpose, { level: "private" }),
  });
}

/** The dispatch that was sent, as the server has it. */
function storedPage(platform: ReturnType<typeof fakePlatform>) {
  const { batchId, userId } = platform.named("createUserDispatch")[0]!.variables;
  const page = fakeDispatchPage("d1");
  return { dispatches: { ...page, entries: [{ ...page.entries![0]!, batchId, userId }] } };
}

beforeEach(() => {
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout", "Date"], now: new Date(2026, 2, 1) });
  vi.spyOn(console, "error").mockImplementation(() => {});
  vi.spyOn(console, "log").mockImplementation(() => {});
  fakeSession();
  bookingScreens.set("", ({ state, reason }) => ended(reason ?? state));
});
afterEach(() => {
  signedOut.send();
  bookingScreens.clear();
  ended.mockClear();
});

test("the appointment carries its room and its half hour, and the member takes part, whichever org is open by then", async () => {
  const platform = fakePlatform({ createMeetingRoom: room, createUserDispatch: saved, addAction: marked });
  book(14.5, {
    rule: { batchId: "inbox-i1", inboxId: "i1", inboxStepFrom: "new" },
    dispatch: { inboxStepFrom: "asked", values: { topic: "Sleep" } },
  });
  AppContext.orgId = "o2";
  await vi.advanceTimersByTimeAsync(100);
  expect(ended).toHaveBeenCalledWith("sent");
  const [sent] = platform.named("createUserDispatch");
  expect(sent?.variables).toMatchObject({
    org: "o1",
    userId: "me",
    when: "2026-03-29",
    startTime: new Date(2026, 2, 29, 14, 30).toISOString(),
    endTime: new Date(2026, 2, 29, 15).toISOString(),
    batchId: "inbox-i1",
    inboxId: "i1",
    inboxStepFrom: "asked",
  });
  expect(JSON.parse(sent?.variables.data)).toEqual({ video: "r1", topic: "Sleep" });
  expect(platform.named("createMeetingRoom")[0]?.variables.org).toBe("o1");
  expect(platform.named("addAction")[0]?.variables).toMatchObject({
    org: "o1",
    dispatchId: "d1",
    event: "participant",
    payload: "yes",
  });
  // Calendars have it, also while the server doesn't list it yet. A stream that leaves it out doesn't begin with it.
  AppContext.orgId = "o1";
  const missing = (isSelected: boolean) =>
    LocalDispatches.missingIn({ dispatches: [], readAt: 0 }, () => isSelected);
  expect(missing(true)).toMatchObject([{ id: "d1", when: "2026-03-29" }]);
  expect(missing(false)).toEqual([]);
});

test("what a coach books for a member is the member's, and both take part, though the server fails once", async () => {
  let failures = 1;
  const platform = fakePlatform({
    createMeetingRoom: room,
    createUserDispatch: saved,
    addAction: marked,
    addUserAction: () =>
      failures-- > 0 ? new Response("Oops", { status: 500 }) : { addUserAction: marked.addAction },
  });
  book(14.5, { userId: "ann" });
  await vi.advanceTimersByTimeAsync(10_000);
  expect(ended.mock.calls).toEqual([["sent"]]);
  expect(platform.named("createUserDispatch").map(({ variables }) => variables.userId)).toEqual(["ann"]);
  expect(platform.named("addUserAction").at(-1)?.variables).toMatchObject({
    dispatchId: "d1",
    userId: "ann",
    event: "participant",
    payload: "yes",
  });
});

test("the last half hour of a day ends on that day", () => {
  const { startTime, endTime } = buildAppointment(dayjs("2026-03-29"), 23.5, {}, { level: "private" });
  expect(endTime! > startTime!).toBe(true);
});

test.each([
  { when: "is refused", answer: { createMeetingRoom: { id: "r1", result: false } } },
  { when: "has no id", answer: { createMeetingRoom: { id: null, result: true } } },
  { when: "fails", answer: () => Promise.reject(new TypeError("No line")) },
])("without a room nothing is booked: it $when", async ({ answer }) => {
  const platform = fakePlatform({ createMeetingRoom: answer, createUserDispatch: saved });
  book();
  await vi.advanceTimersByTimeAsync(60_000);
  expect(ended.mock.calls).toEqual([["failed"]]);
  expect(platform.named("createUserDispatch")).toHaveLength(0);
  expect(appointmentSender.items).toHaveLength(0);
});

test("a time that somebody else has is never asked for again, and who has left the booking hears of it", async () => {
  const platform = fakePlatform({
    createMeetingRoom: room,
    createUserDispatch: { createUserDispatch: { id: null, result: false, error: "Taken" } },
    // Whether it is stored can't be known at once.
    dispatchData: () => {
      if (platform.named("dispatchData").length < 3) throw new TypeError("No line");
      return { dispatches: fakeDispatchPage() };
    },
  });
  bookingScreens.clear();
  book();
  await vi.advanceTimersByTimeAsync(60_000);
  expect(notices.state?.id).toBe("booking.lost");
  expect(platform.named("createUserDispatch")).toHaveLength(1);
  expect(appointmentSender.items).toHaveLength(0);
});

test.each([
  { when: "fails after it has stored the appointment", answer: () => new Response("Oops", { status: 500 }) },
  {
    when: "tells no id of the appointment",
    answer: () => ({ createUserDispatch: { id: null, result: true, error: null } }),
  },
])("a server that $when has booked it, though it lists it later", async ({ answer }) => {
  let listedAt = 0;
  const platform = fakePlatform({
    createMeetingRoom: room,
    createUserDispatch: () => {
      listedAt = Date.now() + settleTime;
      return answer();
    },
    dispatchData: () => (Date.now() < listedAt ? { dispatches: fakeDispatchPage() } : storedPage(platform)),
    addAction: marked,
  });
  book();
  await vi.advanceTimersByTimeAsync(60_000);
  expect(ended.mock.calls).toEqual([["sent"]]);
  expect(platform.named("createUserDispatch")).toHaveLength(1);
  expect(platform.named("addAction").map(({ variables }) => variables.dispatchId)).toEqual(["d1"]);
});

test.each([
  { when: "stored", page: storedPage, end: "sent" },
  {
    when: "not stored, and its time is over",
    page: () => ({ dispatches: fakeDispatchPage() }),
    end: "taken",
  },
])("after a lost answer nothing ends before the server is reached again: $when", async ({ page, end }) => {
  vi.setSystemTime(new Date(2026, 2, 29, 14, 29));
  let isOnline = false;
  const platform = fakePlatform({
    createMeetingRoom: room,
    createUserDispatch: () => Promise.reject(new TypeError("No line")),
    addAction: marked,
    dispatchData: () => {
      if (!isOnline) throw new TypeError("No line");
      return page(platform);
    },
  });
  book();
  await vi.advanceTimersByTimeAsync(20_000);
  expect(ended).not.toHaveBeenCalled();
  isOnline = true;
  vi.setSystemTime(new Date(2026, 2, 29, 15, 1));
  await vi.advanceTimersByTimeAsync(60_000);
  expect(ended.mock.calls).toEqual([[end]]);
  expect(platform.named("createUserDispatch")).toHaveLength(1);
});
