/*
 * Tests the reading, saving, deleting and marking of dispatches against a fake server, with the
 * clock under the tests' control. Apart from the one on query texts and lists, the tests give
 * `fakePlatform` its answers by the name of the operation and call the services as a page would.
 * Where sends are queued, they move the time on so that retries run, and then look at the
 * requests, the events and the callbacks. Session and event list are set up anew before each test,
 * and sign-out follows it.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { AppContext } from "../../core/server/AppContext";
import { fakePlatform } from "../../core/server/fakePlatform";
import { fakeSession } from "../../core/server/fakeSession";
import { signedOut } from "../../core/server/sessionEvents";
import { EventBus } from "../../core/support/events/EventBus";
import { notices } from "../../ui/notices/notices";
import type { DispatchEntry } from "../record/dispatchEntry";
import { LocalDispatchFlags } from "../record/LocalDispatchFlags";
import { DispatchActionService } from "./DispatchActionService";
import { DispatchBatchSaver } from "./DispatchBatchSaver";
import { DispatchEventState } from "./DispatchEventState";
import { DispatchLabelModel } from "./DispatchLabelModel";
import { DispatchLoadMachine } from "./DispatchLoadMachine";
import { DispatchSaveResult } from "./DispatchSaveResult";
import { DispatchService } from "./DispatchService";
import { dispatchSender } from "./dispatchSender";
import { fakeDispatchPage } from "./fakeDispatchPage";

const service = DispatchService.Instance;
const saved = { id: "new", result: true, error: null };
/**
 * `result` false with a reason is a plain refusal; a test below also uses answers with nulls,
 * which say neither yes nor no.
 */
const refused = { id: null, result: false, error: "No right" };
let events: unknown[][];
let listener: string;

beforeEach(() => {
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout", "Date"] });
  vi.spyOn(console, "error").mockImplementation(() => {});
  vi.spyOn(console, "log").mockImplementation(() => {});
  fakeSession();
  events = [];
  listener = EventBus.subscribe((...event) => events.push(event), "dispatch:");
});

afterEach(() => {
  EventBus.unsubscribe(listener);
  // What is still queued in the shared services would otherwise be carried into the next test.
  signedOut.send();
});

const names = () => events.map(([name]) => name);

test("a dispatch of a swimlane is created without its user", async () => {
  const platform = fakePlatform({ createSwimlaneDispatch: { createSwimlaneDispatch: saved } });
  // Without an id and with a `swimlaneId`, `write` picks `createSwimlaneDispatch`; the `userId` is
  // left out of the request, and `values` travel as JSON text in `data`.
  await service.createDispatch({ userId: "u1", swimlaneId: "s1", when: "2024-03-10", values: { w: 1 } });
  expect(platform.requests[0]?.variables).toEqual({
    org: "o1",
    swimlaneId: "s1",
    when: "2024-03-10",
    data: '{"w":1}',
    blocks: expect.any(String),
  });
  await vi.advanceTimersByTimeAsync(10);
  expect(events.map(([name, day]) => [name, day])).toEqual([["dispatch:create", "2024-03-10"]]);
});

test("a dispatch that the server keeps comes back, and the member hears of it", async () => {
  const platform = fakePlatform({
    deleteDispatch: { deleteDispatch: refused },
    dispatch: { dispatches: fakeDispatchPage("d1") },
  });
  service.deleteDispatch("d1");
  // The flag is set within the call itself, before the server can have answered.
  expect(LocalDispatchFlags.isDeleted("d1")).toBe(true);
  await vi.waitFor(() => expect(notices.state).toBeDefined());
  expect(LocalDispatchFlags.isDeleted("d1")).toBe(false);
  await vi.advanceTimersByTimeAsync(10);
  // A refused deletion announces its start but no "dispatch:delete"; that comes with the second
  // try, which the server accepts.
  expect(names()).toEqual(["dispatch:deleteStart", "dispatch:send"]);

  platform.answers.deleteDispatch = { deleteDispatch: saved };
  service.deleteDispatch("d1");
  await vi.waitFor(async () => {
    await vi.advanceTimersByTimeAsync(10);
    expect(names()).toContain("dispatch:delete");
  });
  expect(LocalDispatchFlags.isDeleted("d1")).toBe(true);
});

test("query texts and lists", () => {
  // The replacement respects case, so "$Date" stays as it is, while both "$date" are replaced.
  expect(DispatchService.remapQuery("$date to $date, $Date", { $date: "2024-03-10" })).toBe(
    "2024-03-10 to 2024-03-10, $Date",
  );
  const list = [{ when: "2024-03-10" }, { when: "2024-03-12" }, { when: "2024-03-11" }];
  const days = (entries: typeof list) => entries.map(({ when }) => when.slice(-2));
  // The day itself belongs to both directions, and the order of the list is kept: from the 11th on
  // that gives 12, 11.
  expect(days(DispatchService.take(list, "when", "future", "2024-03-11"))).toEqual(["12", "11"]);
  expect(days(DispatchService.take(list, "when", "past", "2024-03-11"))).toEqual(["10", "11"]);
  expect(days(DispatchService.sortBy(list, "when", "asc"))).toEqual(["10", "11", "12"]);
  expect(days(DispatchService.sortBy(list, "when"))).toEqual(["12", "11", "10"]);
});

test("a member's own new dispatch keeps the program day of its first attempt", async () => {
  AppContext.options = '{"settings":{"dispatch":{"save":["programStatus"]}}}';
  const started = { id: "p1", baseName: "Reset", startDate: "2024-03-08", duration: 10 };
  AppContext.saveProgramContext(started, "2024-03-10");
  const platform = fakePlatform({
    createUserDispatch: { createUserDispatch: refused },
    dispatchData: { dispatches: fakeDispatchPage() },
  });
  DispatchBatchSaver.saveDispatch({ body: "Hi" }, ["me", "other"]);
  // The program began on the 8th, so the 10th is day 3 and the 11th day 4. The day moves on here
  // between the save and its retries, which must go on saying day 3.
  AppContext.saveProgramContext(started, "2024-03-11");
  await vi.advanceTimersByTimeAsync(10_000);
  const days = platform
    .named("createUserDispatch")
    .map(({ variables }) => `${variables.userId} ${variables.programStatus}`);
  // Two recipients make two first attempts, so a third request proves that there was a repeat.
  expect(days.length).toBeGreaterThan(2);
  // The program day is written for the member's own dispatch alone, so the other recipient's has
  // none.
  expect(new Set(days)).toEqual(new Set(["me Reset | Day 3", "other undefined"]));
});

test("a page can't open an entry to more readers than its tracker allows", async () => {
  const schemaText = JSON.stringify({ $options: { security: { setting: "private", min: "private" } } });
  const platform = fakePlatform({
    tracker: { trackers: [{ __typename: "Tracker", id: "diary", name: "Diary", schemaText }] },
    createUserDispatch: { createUserDispatch: saved },
  });
  // The wish for "org" is wider than the tracker's "private", so "private" is sent, and `wished`
  // itself stays out of the request.
  DispatchBatchSaver.saveDispatch({ trackerId: "diary", wished: { level: "org" } }, ["me"]);
  await vi.advanceTimersByTimeAsync(1000);
  const [request] = platform.named("createUserDispatch");
  expect(request?.variables.security).toBe("private");
  expect(request?.variables).not.toHaveProperty("wished");
});

test("a save that fails ten times succeeds once, in the org where it was made", async () => {
  let failures = 0;
  const platform = fakePlatform({
    createUserDispatch: () => {
      if (failures === 10) return { createUserDispatch: saved };
      // The count rises before the answer is picked: 1 is refused, 2 gets null, 3 an object of
      // nulls, 4 a 502, and 5 starts again with a refusal. The tenth gets null, and the eleventh
      // request is saved.
      failures += 1;
      const unclear = [null, { id: null, result: null, error: null }];
      if (failures % 4 === 0) return new Response("", { status: 502 });
      return { createUserDispatch: failures % 4 === 1 ? refused : unclear[failures % 2] };
    },
    dispatchData: { dispatches: fakeDispatchPage() },
  });
  const heard = vi.fn();
  DispatchBatchSaver.saveDispatch({ body: "Hi" }, ["u1"], heard);
  // The org changes right after the save; the requests must still name "o1", which the dispatch
  // was given when it was made.
  AppContext.orgId = "o2";
  expect(DispatchBatchSaver.getStats()).toEqual({ queue: 1, completed: 0 });
  await vi.advanceTimersByTimeAsync(9 * 30_000);
  expect(platform.named("createUserDispatch")).toHaveLength(11);
  expect(platform.requests.every(({ variables }) => variables.org === "o1")).toBe(true);
  expect(heard.mock.calls.filter(([outcome]) => outcome === DispatchSaveResult.Error)).toHaveLength(10);
  expect(heard).toHaveBeenLastCalledWith(DispatchSaveResult.Complete, expect.objectContaining({ id: "new" }));
  // A finished save stays in `queue`, and `completed` catches up with it, so equal numbers mean
  // that nothing is left.
  expect(DispatchBatchSaver.getStats()).toEqual({ queue: 1, completed: 1 });
  await vi.advanceTimersByTimeAsync(60_000);
  expect(platform.named("createUserDispatch")).toHaveLength(11);
  expect(names().filter((name) => name === "dispatch:fail")).toHaveLength(10);
});

test("a deletion counts as unsent until it has arrived", async () => {
  const platform = fakePlatform({ deleteDispatch: () => new Response("", { status: 502 }) });
  const isAllSent = () => {
    const { queue, completed } = DispatchBatchSaver.getStats();
    return queue === completed;
  };
  DispatchService.Instance.deleteDispatch("d1");
  await vi.advanceTimersByTimeAsync(1000);
  // The 502 leaves the deletion queued, so `queue` is ahead of `completed` until a retry gets the
  // new answer.
  expect(isAllSent()).toBe(false);
  platform.answers.deleteDispatch = { deleteDispatch: { result: true, error: null } };
  await vi.advanceTimersByTimeAsync(60_000);
  expect(isAllSent()).toBe(true);
});

test("what is done for a plan is linked to it, be it written before the server has the plan or after", async () => {
  const platform = fakePlatform({ createUserDispatch: { createUserDispatch: saved } });
  // The call returns before the server has answered, so `plan` can't be the server's "new"; it is
  // a local name that is exchanged when the linked dispatches are sent.
  const [plan] = DispatchBatchSaver.saveDispatch({ body: "Plan" }, ["me"]);
  const save = (body: string) => DispatchBatchSaver.saveDispatch({ body, linkedId: plan }, ["me"]);
  save("Before");
  await vi.advanceTimersByTimeAsync(1000);
  save("After");
  await vi.advanceTimersByTimeAsync(1000);
  const links = platform.named("createUserDispatch").map(({ variables }) => variables.linkedId);
  expect(links).toEqual([undefined, "new", "new"]);
});

test("a response that is stored long after it was written still does its task, once for all who get it", async () => {
  const platform = fakePlatform({
    createUserDispatch: ({ variables }) => ({
      createUserDispatch: { ...saved, id: `to ${variables.userId}` },
    }),
    addAction: { addAction: { result: true, error: null } },
  });
  DispatchBatchSaver.saveDispatch({ body: "Hi", respondsTo: "task" }, ["me", "coach"]);
  // The window in which it was written, and whoever waited there, is gone.
  DispatchBatchSaver.clear();
  await vi.advanceTimersByTimeAsync(1000);
  const [action, ...others] = platform.named("addAction");
  expect(others).toEqual([]);
  expect(action!.variables).toMatchObject({ dispatchId: "task", event: "response", payload: "to me" });
});

test.each([
  { what: "a member's dispatch", dispatch: {} },
  { what: "an inbox step", dispatch: { batchId: "inbox-1" } },
  { what: "a swimlane's", dispatch: { swimlaneId: "s1" } },
  { what: "a swimlane's without words", dispatch: { swimlaneId: "s1", body: "", attachments: ["a1"] } },
])("$what is stored once though its answer got lost, and so is another one like it", async ({ dispatch }) => {
  const stored: Partial<DispatchEntry>[] = [];
  // Call 1 finds 2, stores d0 and throws, so its answer is lost. Call 2 finds 1, stores nothing
  // and throws, as if it had not arrived. Call 3 finds 0, stores d1 and answers.
  let losses = 2;
  const create = ({ variables: { ...variables } }: { variables: { blocks?: string } }) => {
    // It comes back with the blanks and line breaks of another writer.
    variables.blocks = variables.blocks?.replaceAll('":', '" :\n');
    // By a clock that is behind that of the device.
    const createdAt = new Date(Date.now() - 300_000).toISOString();
    const id = `d${stored.length}`;
    if (losses-- !== 1) stored.push({ ...fakeDispatchPage(id).entries![0]!, createdAt, ...variables });
    if (losses >= 0) throw new TypeError("Failed to fetch");
    const reply = { id, result: true, error: null };
    return { createUserDispatch: reply, createSwimlaneDispatch: reply };
  };
  fakePlatform({
    createUserDispatch: create,
    createSwimlaneDispatch: create,
    tracker: { trackers: [{ id: "t1", name: "Meal" }] },
    dispatchData: () => ({ dispatches: { ...fakeDispatchPage(), entries: stored } }),
  });
  const heard = vi.fn();
  const written = { body: "Hi", data: '{"a":1}', trackerId: "t1", ...dispatch };
  // The answer about the first is lost, and the second doesn't arrive at once.
  for (const id of ["d0", "d1"]) {
    // A copy, because preparing a dispatch writes a header and a `batchId` onto the object; a
    // shared one would give the second save the name of the first.
    DispatchBatchSaver.saveDispatch({ ...written }, ["u1"], heard);
    await vi.advanceTimersByTimeAsync(9000);
    // While the server may still be storing it, it isn't sent again.
    expect(stored).toHaveLength(1);
    await vi.advanceTimersByTimeAsync(5000);
    // d0 is found in the list without a second create; d1 is created by the call that follows the
    // lost one.
    expect(heard).toHaveBeenLastCalledWith(DispatchSaveResult.Complete, expect.objectContaining({ id }));
  }
  expect(stored).toHaveLength(2);
});

test("of several recipients the first one's success is told and does the task, once, also where another is refused", async () => {
  const platform = fakePlatform({
    // u1 is refused, so u2 is the first to succeed; u3's success after it isn't told and sends no
    // action.
    createUserDispatch: ({ variables: { userId } }) => ({
      createUserDispatch: userId === "u1" ? refused : { ...saved, id: `to ${userId}` },
    }),
    addAction: { addAction: { result: true, error: null } },
  });
  const heard = vi.fn();
  DispatchBatchSaver.saveDispatch({ body: "Hi", respondsTo: "task" }, ["u1", "u2", "u3"], heard);
  await vi.advanceTimersByTimeAsync(100);
  const outcomes = heard.mock.calls.map(([outcome]) => outcome);
  expect(outcomes.filter((outcome) => outcome !== DispatchSaveResult.Error)).toEqual([
    DispatchSaveResult.Progress,
  ]);
  expect(platform.named("addAction").map(({ variables }) => variables.payload)).toEqual(["to u2"]);
});

test("why the server doesn't take an entry is told once, and once more after it was corrected", async () => {
  fakePlatform({
    createUserDispatch: { createUserDispatch: refused },
    dispatchData: { dispatches: fakeDispatchPage() },
  });
  const told = vi.spyOn(notices, "show");
  for (const startTime of ["2024-03-10T09:00:00Z", "2024-03-10T10:00:00Z"]) {
    // The second round, with its corrected `startTime`, has to show one notice of its own, however
    // often the send is repeated in the 100 seconds.
    told.mockClear();
    DispatchBatchSaver.saveDispatch({ startTime }, ["u1"], undefined, [], dispatchSender.items);
    await vi.advanceTimersByTimeAsync(100_000);
    expect(told.mock.calls).toEqual([[expect.objectContaining({ values: { reason: "No right" } })]]);
  }
});

test("nothing unsent goes out after sign-out", async () => {
  const platform = fakePlatform({ createUserDispatch: { createUserDispatch: refused } });
  DispatchBatchSaver.saveDispatch({ body: "Hi" }, ["u1"]);
  await vi.advanceTimersByTimeAsync(100);
  const sent = platform.requests.length;
  signedOut.send();
  await vi.advanceTimersByTimeAsync(100_000);
  expect(platform.requests).toHaveLength(sent);
});

// A page with the entry, a page without it and no page at all are three different outcomes: an
// empty page means gone, a missing one means that nothing is known.
test.each([
  { when: "it is there", answer: fakeDispatchPage("d1"), to: "ready" },
  { when: "it is gone", answer: fakeDispatchPage(), to: "deleted" },
  { when: "the server has no answer", answer: null, to: "failed" },
])("loading a dispatch when $when", async ({ answer, to }) => {
  fakePlatform({ dispatch: { dispatches: answer } });
  const machine = new DispatchLoadMachine();
  const [onLoaded, transition] = [vi.fn(), vi.fn()];
  machine.start({ id: "d1", useCache: false, onLoaded, transition });
  await machine.fetch();
  expect(transition).toHaveBeenLastCalledWith(expect.objectContaining({ to }));
  expect(onLoaded).toHaveBeenCalledTimes(to === "ready" ? 1 : 0);
});

const like = { event: "like", userId: "me" };
const liked = { id: "d1", actions: [like, { event: "like", userId: "u2" }] };

test("likes count at once, and the own one never twice", async () => {
  fakePlatform({ addAction: { addAction: saved }, removeAction: { removeAction: saved } });
  const actions = DispatchActionService.Instance;
  // The member's own like is in `liked` already, so adding it again leaves the count at 2.
  await actions.add("d1", "like");
  expect(DispatchEventState.eventCount(liked, "like")).toBe(2);
  // Not awaited yet: the count must fall from 2 to 1 before the server's answer is waited for.
  const removed = actions.remove("d1", "like");
  expect(DispatchEventState.eventCount(liked, "like")).toBe(1);
  expect(DispatchEventState.userHasLiked(liked)).toBe(false);
  await removed;
  expect(DispatchEventState.userHasLiked(liked)).toBe(false);
});

test("an answer changes its payload, and keeps it when none is given", () => {
  // The promise never settles, so what is seen below comes from the local state alone.
  fakePlatform({ addAction: () => new Promise(() => {}) });
  // The "no" replaces the "yes", and the call without a payload leaves the "no" in place.
  for (const payload of ["yes", "no", undefined])
    void DispatchActionService.Instance.add("d1", "answer", payload);
  expect(DispatchEventState.userEvent({ id: "d1" }, "answer")).toMatchObject({
    payload: "no",
    userName: "Me",
  });
});

test("what was done here holds until it is read again: then another device's answer counts", async () => {
  fakePlatform({ addAction: { addAction: saved } });
  const answered = (payload?: string, readAt = Date.now()) => ({
    id: "d1",
    readAt,
    actions: payload ? [{ event: "answer", userId: "me", payload }] : [],
  });
  // Read 10 ms before the answer was given, so the local "yes" outranks its empty list, also later
  // on.
  const before = answered(undefined, Date.now() - 10);
  await DispatchActionService.Instance.add("d1", "answer", "yes");
  const shown = (dispatch: object) => DispatchEventState.userEvent(dispatch, "answer")?.payload;
  expect(shown(before)).toBe("yes");
  // `readAt` is taken at each call, so the dispatches built from here on count as read 10 ms after
  // the action.
  vi.setSystemTime(Date.now() + 10);
  expect(shown(answered("no"))).toBe("no");
  expect(shown(answered())).toBeUndefined();
  expect(shown(before)).toBe("yes");
});

test("a list that lags doesn't take back what was done here; what changes after one has shown it counts", async () => {
  fakePlatform({ addAction: { addAction: saved }, removeAction: { removeAction: saved } });
  const isLiked = (actions: object[], after = 10_000) =>
    DispatchEventState.userHasLiked({ id: "d1", readAt: Date.now() + after, actions });
  await DispatchActionService.Instance.add("d1", "like");
  // A list read 10 seconds after the like may still lack it, and the like holds; one read after 31
  // seconds is believed.
  expect([isLiked([]), isLiked([], 31_000)]).toEqual([true, false]);
  // Order matters here: once a list has shown the like, a later one without it means that it was
  // taken back.
  expect([isLiked([like]), isLiked([])]).toEqual([true, false]);
  await DispatchActionService.Instance.remove("d1", "like");
  // After the removal, a list with the like counts as lagging; an empty one confirms the removal,
  // and a like that shows up after that is a new one.
  expect([isLiked([like]), isLiked([]), isLiked([like])]).toEqual([false, false, true]);
});

test("what the server refuses to a dispatch goes back to what was there; where it only fails, it is asked again", async () => {
  const platform = fakePlatform({
    removeAction: { removeAction: refused },
    addAction: { addAction: refused },
    removeDispatchLabel: { removeDispatchLabel: refused },
  });
  const actions = DispatchActionService.Instance;
  const removed = actions.remove("d1", "like");
  expect(DispatchEventState.userHasLiked(liked)).toBe(false);
  const added = actions.add("d1", "like");
  for (const change of [removed, added]) await expect(change).rejects.toThrow("No right");
  // `toBe` asks for the entry of the list itself, so no local copy is left over from the two
  // refused changes.
  expect(DispatchEventState.userEvent(liked, "like")).toBe(like);

  const labelled = { id: "d1", materializedLabels: [{ labelId: "l1" }] };
  const unlabelled = new DispatchLabelModel().remove("d1", "l1");
  expect(DispatchLabelModel.hasLabel("l1", labelled)).toBe(false);
  await expect(unlabelled).rejects.toThrow();
  expect(DispatchLabelModel.hasLabel("l1", labelled)).toBe(true);

  // A 500 isn't a refusal: the change stays pending and is sent again, so the promise resolves
  // once the answer is good.
  platform.answers.removeAction = new Response("", { status: 500 });
  const failing = actions.remove("d1", "like");
  await vi.advanceTimersByTimeAsync(5000);
  platform.answers.removeAction = { removeAction: saved };
  await vi.advanceTimersByTimeAsync(5000);
  await failing;
  expect(DispatchEventState.userHasLiked(liked)).toBe(false);
});
