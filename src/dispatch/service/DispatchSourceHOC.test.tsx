/*
 * Renders loaders on a faked platform and checks when a question goes to the server, who hears the
 * answer and which answers are dropped. Mounting or changing a loader also moves the faked clock
 * on, so replies have settled by the time a test looks. Requests are counted on the platform and
 * deliveries on the shared mocks, because an answer from memory adds a delivery but no request.
 * The clock stands still unless a test lets time pass.
 */
import { act, render } from "@testing-library/react";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { AppContext } from "../../core/server/AppContext";
import { fakePlatform } from "../../core/server/fakePlatform";
import { GraphClient } from "../../core/server/GraphClient";
import { signedOut } from "../../core/server/sessionEvents";
import { EventBus } from "../../core/support/EventBus";
import { Platform } from "../../core/support/Platform";
import { Dispatch } from "../record/Dispatch";
import { LocalDispatchFlags } from "../record/LocalDispatchFlags";
import DispatchSourceHOC, { type DispatchSourceProps } from "./DispatchSourceHOC";
import { fakeDispatchPage } from "./fakeDispatchPage";

const answer = { dispatchData: { dispatches: fakeDispatchPage("d1", "d2") } };
const onData = vi.fn();
const onFailure = vi.fn();

beforeEach(() => {
  // Promises are not faked, so the clock has to be advanced asynchronously to let them settle
  // between timers.
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout", "Date"] });
  Platform.initialize("mobile");
  GraphClient.Instance.reset();
  AppContext.orgId = "o1";
});

afterEach(() => {
  // Several tests ask "a" for the org "o1". An answer kept from one of them would spare the next a
  // request that it counts.
  signedOut.send();
  vi.useRealTimers();
  vi.unstubAllGlobals();
  vi.resetAllMocks();
});

async function show(props: Partial<DispatchSourceProps>) {
  const element = (more: Partial<DispatchSourceProps>) => (
    <DispatchSourceHOC onData={onData} onFailure={onFailure} {...props} {...more} />
  );
  const view = render(element({}));
  await pass();
  return {
    ...view,
    // Laid over the first props, not over the change before: whatever one change sets is gone in
    // the next unless it is given again.
    change: async (more: Partial<DispatchSourceProps>) => {
      view.rerender(element(more));
      await pass();
    },
  };
}

const pass = (milliseconds = 50) => act(() => vi.advanceTimersByTimeAsync(milliseconds));
const latestIds = () => onData.mock.lastCall?.[0].map(({ id }: { id: string }) => id);

test("each day is asked for once, and answered from memory after that", async () => {
  const platform = fakePlatform(answer);
  const onQuerystart = vi.fn();
  const query = ["all", "on $DATE"];
  const view = await show({ query, date: "2024-03-13", granularity: "week", limit: 5, onQuerystart });
  await view.change({ date: "2024-03-14" });
  await view.change({ date: "2024-03-20" });
  await view.change({ date: "2024-03-13" });
  // Weeks start on Sunday here, so the 13th and 14th both become 2024-03-10 and the second of them
  // asks nothing. The 20th becomes 2024-03-17. Going back to the 13th is a new question for the
  // loader, but needs no request.
  expect(platform.requests.map(({ variables }) => variables)).toEqual([
    { org: "o1", query: "all on 2024-03-10", first: 5 },
    { org: "o1", query: "all on 2024-03-17", first: 5 },
  ]);
  // Three and not four, since the 14th left the day as it was. The answer from memory counts in
  // both, as it is announced like one from the server.
  expect(onData).toHaveBeenCalledTimes(3);
  expect(onQuerystart).toHaveBeenCalledTimes(3);
  expect(onData.mock.lastCall?.[1]).toMatchObject({ date: "2024-03-10", startDate: "2024-03-10" });
});

test("a question that failed is asked again when it comes back", async () => {
  const platform = fakePlatform({ dispatchData: new Response("", { status: 500 }) });
  const view = await show({ query: "a", id: 1 });
  expect(onFailure).toHaveBeenCalledWith(expect.objectContaining({ query: "a", id: 1 }));
  platform.answers.dispatchData = answer.dispatchData;
  await view.change({ query: "b", id: 2 });
  await view.change({ query: "a", id: 1 });
  // The failed "a", then "b", then "a" again: a failure is not kept as an answer.
  expect(platform.requests).toHaveLength(3);
  expect(onData.mock.lastCall?.[1]).toMatchObject({ query: "a", id: 1 });
});

test("changes refresh the latest question once, and the others when they are asked again", async () => {
  const platform = fakePlatform(answer);
  const view = await show({ query: "a", id: 1 });
  await view.change({ query: "b", id: 2 });
  for (let count = 0; count < 3; count++) {
    EventBus.send(EventBus.DispatchLocalCreate);
    await pass(300);
  }
  // The three changes come 300 ms apart. Only after this longer wait is their single refresh
  // expected.
  await pass(3000);
  const asked = () => platform.requests.map(({ variables }) => variables.query).join("");
  // "a" and "b" as first asked, then one refresh of "b". The loader no longer looks at "a", which
  // therefore waits until it is asked again.
  expect(asked()).toBe("abb");
  await view.change({ query: "a", id: 1 });
  expect(asked()).toBe("abba");
});

test("loaders with an equal question share one request, also after a change, and one that comes later", async () => {
  const platform = fakePlatform(answer);
  // The earlier loaders stay mounted, so the change below reaches three of them: 3 + 3 = 6
  // deliveries from two requests.
  for (const id of [1, 2, 3]) await show({ query: "a", id });
  expect(onData.mock.calls.map(([, meta]) => meta.id)).toEqual([1, 2, 3]);
  EventBus.send(EventBus.DispatchLocalCreate);
  await pass(3100);
  expect(onData).toHaveBeenCalledTimes(6);
  await show({ query: "a", id: 4 });
  expect(onData).toHaveBeenCalledTimes(7);
  expect(platform.requests).toHaveLength(2);
  // The page size is part of the question, so the same text with another limit is not shared.
  await show({ query: "a", limit: 5 });
  expect(platform.requests).toHaveLength(3);
});

test("an answer that a newer one to the same question has overtaken is dropped", async () => {
  const finish: ((answer: unknown) => void)[] = [];
  fakePlatform({ dispatchData: () => new Promise((resolve) => finish.push(resolve)) });
  await show({ query: "a" });
  EventBus.send(EventBus.DispatchLocalCreate);
  await pass(3100);
  // The second request is answered first. Had the late first answer been taken, the list would
  // have shrunk to "d1".
  finish[1]!({ dispatches: fakeDispatchPage("d1", "new") });
  await pass();
  finish[0]!({ dispatches: fakeDispatchPage("d1") });
  await pass();
  expect(latestIds()).toEqual(["d1", "new"]);
});

test("a deleted dispatch leaves the list at once", async () => {
  const platform = fakePlatform(answer);
  await show({ query: "a" });
  expect(latestIds()).toEqual(["d1", "d2"]);
  // The flag has to be set before the event, as whoever hears it reads the flags. deletionSender
  // keeps the same order.
  LocalDispatchFlags.deleteDispatch("d1");
  EventBus.send(EventBus.DispatchLocalDeleteStart, "d1");
  await pass();
  expect(latestIds()).toEqual(["d2"]);
  expect(platform.requests).toHaveLength(1);
});

/** Does something in the middle of the work on an answer. */
function whileReading(act: () => void) {
  fakePlatform(answer);
  // Kept before the spy takes its place, or the mock would call itself without end.
  const read = Dispatch.fromTransport;
  vi.spyOn(Dispatch, "fromTransport").mockImplementation((entry) => {
    act();
    return read.call(Dispatch, entry);
  });
}

test("what is deleted while an answer is read stays away", async () => {
  whileReading(() => LocalDispatchFlags.deleteDispatch("d1"));
  await show({ query: "a" });
  expect(latestIds()).toEqual(["d2"]);
});

test("who signs out while an answer is read leaves nothing of it", async () => {
  whileReading(() => signedOut.send());
  await show({ query: "a" });
  expect(onData).not.toHaveBeenCalled();
  expect(onFailure).not.toHaveBeenCalled();
});

test("an answer that comes after the loader has left reaches nobody", async () => {
  let finish = () => {};
  fakePlatform({
    dispatchData: () =>
      new Promise((resolve) => {
        // Set only once the request goes out, which has happened when show returns. Called
        // earlier, finish would do nothing and the test would prove nothing.
        finish = () => resolve(answer.dispatchData);
      }),
  });
  const view = await show({ query: "a" });
  view.unmount();
  finish();
  await pass();
  expect(onData).not.toHaveBeenCalled();
});
