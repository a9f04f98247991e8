import { act, renderHook } from "@testing-library/react";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { AppContext } from "../../core/server/AppContext";
import { fakePlatform } from "../../core/server/fakePlatform";
import { fakeSession } from "../../core/server/fakeSession";
import { signedOut } from "../../core/server/sessionEvents";
import { EventBus } from "../../core/support/events/EventBus";
import { Dispatch } from "../record/Dispatch";
import { LocalDispatchFlags } from "../record/LocalDispatchFlags";
import { DispatchBatchSaver } from "./DispatchBatchSaver";
import { dispatchSender } from "./dispatchSender";
import { fakeDispatchPage } from "./fakeDispatchPage";
import { LocalDispatches } from "./LocalDispatches";
import { type DispatchQuestion, useDispatchAnswers } from "./useDispatchAnswers";
import { useDispatches } from "./useDispatches";

const answer = { dispatchData: { dispatches: fakeDispatchPage("d1", "d2") } };

beforeEach(() => {
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout", "Date"] });
  fakeSession();
});

afterEach(() => signedOut.send());

const pass = (milliseconds = 50) => act(() => vi.advanceTimersByTimeAsync(milliseconds));

async function show(question: DispatchQuestion) {
  const { result, rerender, unmount } = renderHook((asked: DispatchQuestion) => useDispatches(asked), {
    initialProps: question,
  });
  await pass();
  const change = async (asked: DispatchQuestion) => {
    rerender(asked);
    await pass();
  };
  return { result, change, unmount, ids: () => result.current.data?.map(({ id }) => id) };
}

test("each day is asked for once, and answered from memory after that", async () => {
  const platform = fakePlatform({ ...answer });
  const week = { query: ["all", "on $DATE"], granularity: "week", limit: 5 };
  const view = await show({ ...week, date: "2024-03-13" });
  for (const date of ["2024-03-14", "2024-03-20", "2024-03-13"]) await view.change({ ...week, date });
  expect(platform.requests.map(({ variables }) => variables)).toEqual([
    { org: "o1", query: "all on 2024-03-10", first: 5 },
    { org: "o1", query: "all on 2024-03-17", first: 5 },
  ]);
  expect(view.ids()).toEqual(["d1", "d2"]);
});

test("no dispatches of another day stand under a day that can't be read, until it can", async () => {
  const platform = fakePlatform({ ...answer });
  const view = await show({ query: "on $date", date: "2024-03-13" });
  platform.answers.dispatchData = () => new Response("", { status: 500 });
  await view.change({ query: "on $date", date: "2024-03-14" });
  expect(view.result.current).toMatchObject({ data: undefined, isComplete: false, error: expect.anything() });
  platform.answers.dispatchData = answer.dispatchData;
  await pass(6000);
  expect(view.result.current).toMatchObject({ isComplete: true, error: undefined });
  expect(view.ids()).toEqual(["d1", "d2"]);
});

test("who comes back without a line finds what they left, with what they have written since, and nobody else does", async () => {
  const platform = fakePlatform({ ...answer, createUserDispatch: () => new Promise(() => {}) });
  const question = { query: "current user from $date", date: "2024-03-13" };
  (await show(question)).unmount();
  platform.answers.dispatchData = () => new Response("", { status: 500 });
  DispatchBatchSaver.saveDispatch({ when: "2024-03-13" }, ["me"]);
  const back = await show(question);
  expect(back.ids()).toEqual(["d1", "d2", dispatchSender.items[0]!.id]);
  expect(back.result.current).toMatchObject({ isComplete: false, error: expect.anything() });
  platform.answers.dispatchData = { dispatches: fakeDispatchPage("d1", "d2", "elsewhere") };
  await pass(6000);
  expect(back.ids()).toContain("elsewhere");
  back.unmount();

  platform.answers.dispatchData = () => new Promise(() => {});
  AppContext.orgId = "o2";
  expect((await show(question)).ids()).toBeUndefined();
  signedOut.send();
  fakeSession();
  expect((await show(question)).ids()).toBeUndefined();
});

test("where one of several questions fails, the answers to the others are there", async () => {
  fakePlatform({
    dispatchData: ({ variables }) =>
      variables.query === "ill" ? new Response("", { status: 500 }) : answer.dispatchData,
  });
  const { result } = renderHook(() => useDispatchAnswers({ a: { query: "a" }, b: { query: "ill" } }));
  await pass();
  expect(result.current.data?.a?.dispatches).toHaveLength(2);
  expect(result.current.data?.b).toBeUndefined();
  expect(result.current.isComplete).toBe(false);
});

test.each([
  { answer: { dispatches: fakeDispatchPage("d1", "d2") }, alone: ["id:old"] },
  { answer: new Response("", { status: 500 }), alone: ["id:d1", "id:d2", "id:old"] },
])("dispatches that are asked for one by one at the same moment are read together", async (together) => {
  const platform = fakePlatform({
    dispatchData: ({ variables }) => {
      const [, id] = /^id:(.*)/.exec(String(variables.query)) ?? [];
      return id ? { dispatches: fakeDispatchPage(id) } : together.answer;
    },
  });
  const { result, unmount } = renderHook(() =>
    useDispatchAnswers({ one: { query: "id:d1" }, two: { query: "id:d2" }, hidden: { query: "id:old" } }),
  );
  await pass();
  const ids = Object.values(result.current.data ?? {}).map((each) => each?.dispatches.map(({ id }) => id));
  expect(ids).toEqual([["d1"], ["d2"], ["old"]]);
  const asked = platform.requests.map(({ variables }) => variables.query);
  expect(asked).toEqual(["given dispatch [d1,d2,old]", ...together.alone]);
  unmount();
});

test("a list of several pages is read to its end, unless fewer are wanted", async () => {
  const pageInfo = { count: 2, endCursor: "c1", hasNextPage: true };
  const platform = fakePlatform({
    dispatchData: ({ variables }) => ({
      dispatches: variables.after ? fakeDispatchPage("d3") : { ...fakeDispatchPage("d1", "d2"), pageInfo },
    }),
  });
  const view = await show({ query: "all" });
  expect(view.ids()).toEqual(["d1", "d2", "d3"]);
  await view.change({ query: "all", limit: 2 });
  expect(view.ids()).toEqual(["d1", "d2"]);
  expect(platform.requests).toHaveLength(3);
  // The second page is asked for where the first had fewer.
  await view.change({ query: "all", limit: 3 });
  expect(view.ids()).toEqual(["d1", "d2", "d3"]);
});

test("changes refresh the latest question once, for all who ask it, and the others when they are asked again", async () => {
  const platform = fakePlatform({ ...answer });
  const view = await show({ query: "a" });
  await view.change({ query: "b" });
  await show({ query: "b" });
  for (let count = 0; count < 3; count++) {
    EventBus.send(EventBus.DispatchLocalCreate);
    await pass(300);
  }
  await pass(3000);
  const asked = () => platform.requests.map(({ variables }) => variables.query).join("");
  expect(asked()).toBe("abb");
  await view.change({ query: "a" });
  expect(asked()).toBe("abba");
});

test("an answer that a newer one to the same question has overtaken is dropped", async () => {
  const finish: ((answer: unknown) => void)[] = [];
  fakePlatform({ dispatchData: () => new Promise((resolve) => finish.push(resolve)) });
  const view = await show({ query: "a" });
  EventBus.send(EventBus.DispatchLocalCreate);
  await pass(3100);
  finish[1]!({ dispatches: fakeDispatchPage("d1", "new") });
  await pass();
  finish[0]!({ dispatches: fakeDispatchPage("d1") });
  await pass();
  expect(view.ids()).toEqual(["d1", "new"]);
});

test("what is written here stands in the answer at once, and once when the server has it", async () => {
  let store = (_answer: object) => {};
  const platform = fakePlatform({
    ...answer,
    createUserDispatch: () => new Promise((resolve) => (store = resolve)),
  });
  AppContext.profile = { id: "me" };
  const view = await show({ query: "current user from $date", date: "2024-03-13" });
  const other = await show({ query: "given user [bob] from $date", date: "2024-03-13" });
  DispatchBatchSaver.saveDispatch({ when: "2024-03-13", body: "Hello" }, ["me"]);
  await pass();
  expect(view.result.current.data?.at(-1)?.body).toBe("Hello");
  expect(other.ids()).toEqual(["d1", "d2"]);
  platform.answers.dispatchData = { dispatches: fakeDispatchPage("d1", "d2", "d3") };
  await pass(5000);
  store({ createUserDispatch: { id: "d3", result: true, error: null } });
  await pass();
  expect(view.ids()).toEqual(["d1", "d2", "d3"]);
  await pass(3000);
  expect(view.ids()).toEqual(["d1", "d2", "d3"]);
  expect(view.result.current.data?.at(-1)?.body).toBeNull();
});

test("what was sent stays where lists are slow to have it, and goes when somebody else deletes it", async () => {
  const created = { id: "d3", result: true, error: null };
  const platform = fakePlatform({ ...answer, createUserDispatch: { createUserDispatch: created } });
  AppContext.profile = { id: "me" };
  const view = await show({ query: "current user from $date", date: "2024-03-13" });
  DispatchBatchSaver.saveDispatch({ when: "2024-03-13", body: "Hello" }, ["me"]);
  const listed = async (...ids: string[]) => {
    platform.answers.dispatchData = { dispatches: fakeDispatchPage(...ids) };
    EventBus.send(EventBus.DispatchLatestChange);
    await pass(4000);
    return view.ids();
  };
  expect(await listed("d1", "d2")).toEqual(["d1", "d2", "d3"]);
  // Who looks for its id, or through what is shown, learns nothing of the server's lists.
  platform.answers.dispatchData = { dispatches: fakeDispatchPage("d3") };
  expect((await show({ query: "id:d3" })).ids()).toEqual(["d3"]);
  LocalDispatches.missingIn({ dispatches: view.result.current.data!, readAt: Date.now() }, () => true);
  expect(await listed("d1", "d2")).toEqual(["d1", "d2", "d3"]);
  expect(await listed("d1", "d2", "d3")).toEqual(["d1", "d2", "d3"]);
  expect(await listed("d1", "d2")).toEqual(["d1", "d2"]);
});

test("what was moved to another day stands there alone at once, also where lists are slow to have it", async () => {
  const pageOf = (fields?: object) => {
    const page = fakeDispatchPage(...(fields ? ["d1"] : []));
    return { dispatches: { ...page, entries: page.entries!.map((entry) => ({ ...entry, ...fields })) } };
  };
  const found = { when: "2024-03-13", updatedAt: "2024-03-13T08:00:00Z" };
  const before = pageOf({ ...found, userId: "me", authorId: "ann" });
  Object.assign(before.dispatches, { startDate: found.when, endDate: found.when });
  const platform = fakePlatform({
    dispatch: before,
    dispatchData: ({ variables }) => (String(variables.query).includes(found.when) ? before : pageOf()),
    updateUserDispatch: { updateUserDispatch: { id: "d1", result: true, error: null } },
  });
  AppContext.profile = { id: "me" };
  const last = await show({ query: "current user from $date", date: found.when });
  expect(last.ids()).toEqual(["d1"]);
  const next = await show({ query: "current user from $date", date: "2024-03-14" });
  const listed = async () => {
    EventBus.send(EventBus.DispatchLatestChange);
    await pass(4000);
    return next.result.current.data;
  };
  dispatchSender.add({ id: "d1", userId: "me", when: "2024-03-14", found } as never, { lane: "d1" });
  await pass(100);
  expect(dispatchSender.items).toEqual([]);
  const moved = [{ id: "d1", when: "2024-03-14", authorId: "ann" }];
  expect(next.result.current.data).toMatchObject(moved);
  expect(last.ids()).toEqual([]);
  expect(await listed()).toMatchObject(moved);
  platform.answers.dispatchData = pageOf({ when: "2024-03-14", updatedAt: "2024-03-13T09:00:00Z" });
  expect(await listed()).toHaveLength(1);
  platform.answers.dispatchData = pageOf();
  expect(await listed()).toEqual([]);
});

test("what was sent to sixty people at once is there for all of them", async () => {
  let count = 0;
  fakePlatform({
    dispatchData: { dispatches: fakeDispatchPage() },
    createUserDispatch: () => ({ createUserDispatch: { id: `n${count++}`, result: true, error: null } }),
  });
  const view = await show({ query: "all users from $date", date: "2024-03-13" });
  const people = Array.from({ length: 60 }, (_, index) => `u${index}`);
  DispatchBatchSaver.saveDispatch({ when: "2024-03-13", body: "Hello" }, people);
  await pass(100);
  expect(dispatchSender.items).toEqual([]);
  expect(view.ids()).toHaveLength(60);
});

test.each([
  { when: "more follow", limit: 2, shown: ["2024-03-13", "2024-03-11"] },
  { when: "all were read", limit: undefined, shown: ["2024-03-13", "2024-03-11", "2024-03-01"] },
])("what is written for an earlier day takes its place in a list where $when", async ({ limit, shown }) => {
  const page = { ...fakeDispatchPage("d1", "d2"), startDate: "2024-01-01" };
  Object.assign(page.entries![0]!, { when: "2024-03-13" });
  Object.assign(page.entries![1]!, { when: "2024-03-11" });
  fakePlatform({ dispatchData: { dispatches: page }, createUserDispatch: () => new Promise(() => {}) });
  AppContext.profile = { id: "me" };
  const view = await show({ query: "current user", limit });
  DispatchBatchSaver.saveDispatch({ when: "2024-03-01", body: "Earlier" }, ["me"]);
  await pass();
  const days = () => view.result.current.data?.map(({ when }) => when);
  expect(days()).toEqual(shown);
  DispatchBatchSaver.saveDispatch({ when: "2024-03-12", body: "Between" }, ["me"]);
  await pass();
  expect(days()).toEqual(["2024-03-13", "2024-03-12", ...shown.slice(1)]);
});

test("what the server has stands once in the answer while its own answer is lost", async () => {
  const platform = fakePlatform({ ...answer, createUserDispatch: () => new Response("", { status: 500 }) });
  AppContext.profile = { id: "me" };
  const question = { query: "current user from $date", date: "2024-03-13" };
  const view = await show(question);
  DispatchBatchSaver.saveDispatch({ when: "2024-03-13", body: "Hello" }, ["me"]);
  await pass();
  const [waiting] = dispatchSender.items;
  expect(view.ids()).toEqual(["d1", "d2", waiting!.id]);
  const page = fakeDispatchPage("d1", "d2", "d3");
  Object.assign(page.entries![2]!, { userId: "me", batchId: waiting!.content.batchId });
  platform.answers.dispatchData = { dispatches: page };
  EventBus.send(EventBus.DispatchLatestChange);
  await pass();
  const later = await show(question);
  expect(dispatchSender.items).toHaveLength(1);
  expect(later.ids()).toEqual(["d1", "d2", "d3"]);
});

test("a new dispatch is in all lists once the server has had three seconds to list it", async () => {
  const platform = fakePlatform({ ...answer });
  const view = await show({ query: "all users where values.mood > 3" });
  EventBus.send(EventBus.DispatchLocalCreate);
  await pass(1000);
  const other = await show({ query: "all users where values.mood > 3" });
  await pass(1500);
  platform.answers.dispatchData = { dispatches: fakeDispatchPage("d1", "d2", "d3") };
  await pass(1000);
  for (const { ids } of [view, other]) expect(ids()).toEqual(["d1", "d2", "d3"]);
});

test("what is deleted without a line leaves the list at once, also for who has come back", async () => {
  const platform = fakePlatform({ ...answer });
  (await show({ query: "all" })).unmount();
  platform.answers.dispatchData = () => new Promise(() => {});
  const back = await show({ query: "all" });
  expect(back.ids()).toEqual(["d1", "d2"]);
  LocalDispatchFlags.deleteDispatch("d1");
  EventBus.send(EventBus.DispatchLocalDeleteStart, "d1");
  await pass();
  expect(back.ids()).toEqual(["d2"]);
});

test("a deleted dispatch leaves the list at once", async () => {
  const platform = fakePlatform({ ...answer });
  const view = await show({ query: "a" });
  LocalDispatchFlags.deleteDispatch("d1");
  EventBus.send(EventBus.DispatchLocalDeleteStart, "d1");
  await pass();
  expect(view.ids()).toEqual(["d2"]);
  expect(platform.requests).toHaveLength(1);
});

test("who signs out while an answer is read leaves nothing of it", async () => {
  fakePlatform({ ...answer });
  const read = Dispatch.fromTransport;
  vi.spyOn(Dispatch, "fromTransport").mockImplementation((entry) => {
    signedOut.send();
    return read.call(Dispatch, entry);
  });
  const view = await show({ query: "a" });
  expect(view.ids()).toBeUndefined();
});

test("a question about today is asked again after midnight, one about a date isn't", async () => {
  vi.useFakeTimers({ now: new Date("2024-03-06T23:59:30") });
  const platform = fakePlatform({ ...answer });
  const { result } = renderHook(() =>
    useDispatchAnswers({
      week: { query: "all users -7 to 0 days" },
      day: { query: "all users from 2024-03-04" },
    }),
  );
  await pass(100);
  await pass(61_000);
  expect(platform.requests.map(({ variables }) => variables.query).toSorted()).toEqual([
    "all users -7 to 0 days",
    "all users -7 to 0 days",
    "all users from 2024-03-04",
  ]);
  expect(result.current.data?.week?.dispatches).toHaveLength(2);
});
