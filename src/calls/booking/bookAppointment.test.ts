import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { AppContext } from "../../core/server/AppContext";
import { fakePlatform } from "../../core/server/fakePlatform";
import { GraphClient } from "../../core/server/GraphClient";
import { signedOut } from "../../core/server/sessionEvents";
import { dayjs } from "../../core/support/dates";
import { Platform } from "../../core/support/Platform";
import { dispatchSender } from "../../dispatch/service/dispatchSender";
import { fakeDispatchPage } from "../../dispatch/service/fakeDispatchPage";
import { bookAppointment } from "./bookAppointment";

const room = { createMeetingRoom: { id: "r1", result: true } };
const saved = { createUserDispatch: { id: "d1", result: true, error: null } };
const marked = { addAction: { result: true, error: null } };
const wish = { day: dayjs("2026-03-29"), slot: 14.5 };

/** The dispatch that was sent, as the server has it. */
function storedPage(platform: ReturnType<typeof fakePlatform>) {
  const { batchId, userId } = platform.named("createUserDispatch")[0]!.variables;
  const page = fakeDispatchPage("d1");
  return { dispatches: { ...page, entries: [{ ...page.entries![0]!, batchId, userId }] } };
}

beforeEach(() => {
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout"] });
  vi.spyOn(console, "error").mockImplementation(() => {});
  vi.spyOn(console, "log").mockImplementation(() => {});
  Platform.initialize("mobile");
  GraphClient.Instance.reset();
  AppContext.orgId = "o1";
  AppContext.profile = { id: "me", name: "Me" } as never;
});
afterEach(() => {
  signedOut.send();
  vi.useRealTimers();
  vi.restoreAllMocks();
});

test("the appointment carries its room and its half hour, and the member takes part", async () => {
  const platform = fakePlatform({ createMeetingRoom: room, createUserDispatch: saved, addAction: marked });
  const outcome = bookAppointment({
    ...wish,
    rule: { batchId: "inbox-i1", inboxId: "i1", inboxStepFrom: "new" },
    dispatch: { inboxStepFrom: "asked", values: { topic: "Sleep" } },
  });
  await vi.advanceTimersByTimeAsync(100);
  expect(await outcome).toBe("booked");
  const [sent] = platform.named("createUserDispatch");
  expect(sent?.variables).toMatchObject({
    userId: "me",
    when: "2026-03-29",
    startTime: new Date(2026, 2, 29, 14, 30).toISOString(),
    endTime: new Date(2026, 2, 29, 15).toISOString(),
    batchId: "inbox-i1",
    inboxId: "i1",
    inboxStepFrom: "asked",
  });
  expect(JSON.parse(sent?.variables.data)).toEqual({ video: "r1", topic: "Sleep" });
  expect(platform.named("addAction")[0]?.variables).toMatchObject({
    dispatchId: "d1",
    event: "participant",
    payload: "yes",
  });
});

test("the last half hour of a day ends on that day", async () => {
  const platform = fakePlatform({ createMeetingRoom: room, createUserDispatch: saved, addAction: marked });
  const outcome = bookAppointment({ ...wish, slot: 23.5 });
  await vi.advanceTimersByTimeAsync(100);
  await outcome;
  const { startTime, endTime } = platform.named("createUserDispatch")[0]!.variables;
  expect(endTime > startTime).toBe(true);
});

test.each([
  { when: "is refused", answer: { createMeetingRoom: { id: "r1", result: false } } },
  { when: "has no id", answer: { createMeetingRoom: { id: null, result: true } } },
  { when: "fails", answer: () => Promise.reject(new TypeError("No line")) },
])("without a room nothing is booked: it $when", async ({ answer }) => {
  const platform = fakePlatform({ createMeetingRoom: answer, createUserDispatch: saved });
  const outcome = bookAppointment(wish);
  await vi.advanceTimersByTimeAsync(60_000);
  expect(await outcome).toBe("no-room");
  expect(platform.named("createUserDispatch")).toHaveLength(0);
});

test("a time that somebody else has is refused, and never asked for again", async () => {
  const platform = fakePlatform({
    createMeetingRoom: room,
    createUserDispatch: { createUserDispatch: { id: null, result: false, error: "Taken" } },
    dispatchData: { dispatches: fakeDispatchPage() },
  });
  const outcome = bookAppointment(wish);
  await vi.advanceTimersByTimeAsync(60_000);
  expect(await outcome).toBe("refused");
  expect(platform.named("createUserDispatch")).toHaveLength(1);
  expect(dispatchSender.items).toHaveLength(0);
});

test("a server that fails after it has stored the appointment has booked it", async () => {
  const platform = fakePlatform({
    createMeetingRoom: room,
    createUserDispatch: () => new Response("Oops", { status: 500 }),
    dispatchData: () => storedPage(platform),
    addAction: marked,
  });
  const outcome = bookAppointment(wish);
  await vi.advanceTimersByTimeAsync(60_000);
  expect(await outcome).toBe("booked");
  expect(platform.named("createUserDispatch")).toHaveLength(1);
});

test("a lost answer keeps the booking open until the server is known to have it", async () => {
  let isOnline = false;
  const platform = fakePlatform({
    createMeetingRoom: room,
    createUserDispatch: () => Promise.reject(new TypeError("No line")),
    addAction: marked,
    dispatchData: () => {
      if (!isOnline) throw new TypeError("No line");
      return storedPage(platform);
    },
  });
  const onOutcome = vi.fn();
  bookAppointment(wish).then(onOutcome);
  await vi.advanceTimersByTimeAsync(20_000);
  expect(onOutcome).not.toHaveBeenCalled();
  isOnline = true;
  await vi.advanceTimersByTimeAsync(60_000);
  expect(onOutcome).toHaveBeenCalledWith("booked");
  expect(platform.named("createUserDispatch")).toHaveLength(1);
});
