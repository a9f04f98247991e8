import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { AppContext } from "../../core/server/AppContext";
import { fakePlatform } from "../../core/server/fakePlatform";
import { fakeSession } from "../../core/server/fakeSession";
import { signedOut } from "../../core/server/sessionEvents";
import { EventBus } from "../../core/support/events/EventBus";
import { LocalDispatchFlags } from "../../dispatch/record/LocalDispatchFlags";
import { DispatchBatchSaver } from "../../dispatch/service/DispatchBatchSaver";
import { fakeDispatchPage } from "../../dispatch/service/fakeDispatchPage";
import { notices } from "../../ui/notices/notices";
import { DispatchPagedStream } from "./DispatchPagedStream";

/** What the org has, the latest first. */
let stored: string[];
/** The most that a page has, however many are asked for. */
let mostOnPage: number;
/** Whether a page tells if others follow. */
let saysMore: boolean;
/** When others changed one. */
let changes: Record<string, string>;
let comments: Record<string, { id: string }[]>;
let platform: ReturnType<typeof fakePlatform>;
let stream: DispatchPagedStream;

const numbers = (first: number, last: number) =>
  Array.from({ length: last - first + 1 }, (_, index) => `d${first + index}`);
const shown = () => stream.state.dispatches.map(({ id }) => id);
const asked = () => platform.requests.map(({ variables: { first, after } }) => [first, after]);
const pass = (milliseconds: number) => vi.advanceTimersByTimeAsync(milliseconds);

beforeEach(async () => {
  vi.useFakeTimers();
  fakeSession();
  stored = numbers(1, 45);
  mostOnPage = 100;
  saysMore = true;
  changes = {};
  comments = {};
  const pageOf = (ids: string[]) => ({
    ...fakeDispatchPage(...ids),
    entries: fakeDispatchPage(...ids).entries!.map((entry) => ({
      ...entry,
      when: "2024-03-12",
      updatedAt: changes[entry.id!] ?? null,
      comments: comments[entry.id!] ?? null,
    })),
  });
  platform = fakePlatform({
    dispatchStates: ({ variables: { first } }) => ({
      dispatches: { ...pageOf(stored.slice(0, first)), pageInfo: { hasNextPage: first < stored.length } },
    }),
    dispatchData: ({ variables: { query, first, after } }) => {
      const given = /given dispatch \[(.*)\]/.exec(query)?.[1];
      if (given) return { dispatches: pageOf(given.split(",")) };
      const start = after ? stored.indexOf(after) + 1 : 0;
      const page = stored.slice(start, start + Math.min(first, mostOnPage));
      const endCursor = page.at(-1) ?? after ?? null;
      const hasNextPage = saysMore ? start + page.length < stored.length : null;
      return { dispatches: { ...pageOf(page), pageInfo: { count: page.length, endCursor, hasNextPage } } };
    },
  });
  stream = new DispatchPagedStream("all users");
  stream.open();
  await pass(10);
});
afterEach(() => {
  stream.close();
  LocalDispatchFlags.clear();
  signedOut.send();
});

test("pages follow each other to the end, where nothing more is asked for", async () => {
  for (let page = 0; page < 6; page++) {
    stream.loadMore();
    await pass(10);
  }
  expect(asked()).toEqual([
    [20, undefined],
    [10, "d20"],
    [10, "d30"],
    [10, "d40"],
    [10, "d45"],
  ]);
  expect(shown()).toEqual(stored);
});

test("whoever comes back by another way has what they saw until the answer comes, also without a line", async () => {
  stream.close();
  const answer = platform.answers.dispatchData!;
  platform.answers.dispatchData = () => Promise.reject(new TypeError("Failed to fetch"));
  stream = new DispatchPagedStream("all users");
  stream.open();
  expect(shown()).toEqual(numbers(1, 20));
  await pass(10);
  expect(shown()).toEqual(numbers(1, 20));

  platform.answers.dispatchData = answer;
  stored = ["new", ...stored];
  stream.retry();
  await pass(10);
  expect(shown()).toEqual(["new", ...numbers(1, 20)]);
});

test("ten saves at once read the first page twice: soon, and when it is quiet", async () => {
  for (let save = 0; save < 10; save++) {
    EventBus.send(EventBus.DispatchLocalCreate);
    await pass(100);
  }
  await pass(20_000);
  expect(asked()).toHaveLength(3);
});

test("what others did waits while somebody reads further down; what is new then moves nothing", async () => {
  stream.loadMore();
  await pass(10);
  stream.setAtTop(false);
  stored = ["new", ...stored.filter((id) => id !== "d3")];
  EventBus.send(EventBus.DispatchLatestChange);
  await pass(5000);
  expect(shown()).toEqual(numbers(1, 30));

  EventBus.send(EventBus.DispatchLocalCreate);
  await pass(5000);
  expect(shown()).toEqual(["new", "d1", "d2", ...numbers(4, 30)]);
  expect(stream.state.added).toBe(1);

  const comeBack = {
    toFirst() {
      stream.sight = () => ({ firstEdge: 10 });
      stream.followScroll();
    },
    toTop: () => stream.setAtTop(true),
  };
  for (const [way, come] of Object.entries(comeBack)) {
    // The first card begins just out of sight.
    stream.sight = () => ({ firstEdge: -100 });
    const [first] = shown();
    stored = [way, ...stored];
    EventBus.send(EventBus.DispatchLocalCreate);
    await pass(5000);
    stream.followScroll();
    expect(shown()[0]).toBe(first);
    come();
    expect(shown()[0]).toBe(way);
  }
});

test("what others delete or change leaves or changes below the first page, too, and moves nobody", async () => {
  stream.loadMore();
  await pass(10);
  const change = async (gone: string) => {
    stored = ["new", ...stored.filter((id) => id !== gone && id !== "new")];
    changes.d26 = gone;
    comments.d27 = [{ id: gone }];
    EventBus.send(EventBus.DispatchLatestChange);
    await pass(5000);
    expect(stream.state.dispatches.find(({ id }) => id === "d26")?.updatedAt).toBe(gone);
    expect(stream.state.dispatches.find(({ id }) => id === "d27")?.comments).toEqual([{ id: gone }]);
  };
  await change("d25");
  expect(shown()).toEqual(["new", ...numbers(1, 24), ...numbers(26, 30)]);

  stream.setAtTop(false);
  const before = shown();
  await change("d28");
  expect(shown()).toEqual(before);
  expect([...stream.state.gone]).toEqual(["d28"]);
  stream.setAtTop(true);
  expect(shown()).toEqual(before.filter((id) => id !== "d28"));
});

test.each([false, true])(
  "what was written for an earlier day stands on its page, in a feed with unsent ones: %s",
  async (withUnsent) => {
    stream.close();
    stream = new DispatchPagedStream("all users", withUnsent);
    stream.open();
    await pass(10);
    platform.answers.createUserDispatch = () => {
      stored.push("earlier");
      return { createUserDispatch: { id: "earlier", result: true, error: null } };
    };
    DispatchBatchSaver.saveDispatch({ when: "2024-03-11", body: "Earlier" }, ["me"]);
    await pass(100);
    expect(stored).toContain("earlier");
    expect(shown()).toEqual(numbers(1, 20));
    await pass(8000);
    expect(shown()).toEqual(numbers(1, 20));
    for (const _page of [2, 3, 4, 5]) {
      stream.loadMore();
      await pass(10);
    }
    expect(shown()).toEqual([...numbers(1, 45), "earlier"]);
  },
);

test.each([
  { query: "all users, no tracker", isKept: false, isShownFirst: false },
  { query: "current user following", isKept: false, isShownFirst: true },
  { query: "all users", isKept: true, isShownFirst: true },
])("who logs something is told so once where it doesn't stay: $query", async (given) => {
  const tell = vi.spyOn(notices, "show");
  stream.close();
  stream = new DispatchPagedStream(given.query, true);
  stream.open();
  await pass(10);
  platform.answers.createUserDispatch = () => {
    if (given.isKept) stored.unshift("mood");
    return { createUserDispatch: { id: "mood", result: true, error: null } };
  };
  DispatchBatchSaver.saveDispatch({ when: "2024-03-12", trackerId: "t1", security: "org" }, ["me"]);
  await pass(100);
  expect(shown().includes("mood")).toBe(given.isShownFirst);
  await pass(8000);
  expect(shown().includes("mood")).toBe(given.isKept);
  expect(tell.mock.calls.map(([{ id }]) => id)).toEqual(given.isKept ? [] : ["marker.logged"]);
});

test.each([
  { query: "current user following", begins: ["post", "d1"] },
  { query: "current author", begins: ["post", "mood"] },
  { query: "given groups [members]", begins: ["post", "mood"] },
])(
  "a stream of $query begins with what was logged elsewhere only where it stays",
  async ({ query, begins }) => {
    AppContext.groups = ["members"];
    stream.close();
    stream = new DispatchPagedStream(query, true);
    stream.open();
    await pass(10);
    stream.close();
    platform.answers.createUserDispatch = ({ variables }) => ({
      createUserDispatch: { id: variables.trackerId ?? "post", result: true, error: null },
    });
    for (const trackerId of ["mood", undefined]) {
      DispatchBatchSaver.saveDispatch({ when: "2024-03-12", trackerId, security: "org" }, ["me"]);
      await pass(100);
    }
    stream = new DispatchPagedStream(query, true);
    stream.open();
    expect(shown().slice(0, 2)).toEqual(begins);
  },
);

test("an old dispatch that moves to the top takes nothing else along", async () => {
  stream.loadMore();
  await pass(10);
  stored = ["d25", ...stored.filter((id) => id !== "d25")];
  stream.refresh();
  await pass(10);
  expect(shown()).toEqual(stored.slice(0, 30));
});

test("nothing is lost where a page has fewer than were asked for", async () => {
  mostOnPage = 7;
  stream.refresh();
  await pass(10);
  expect(shown()).toEqual(numbers(1, 20));
});

test("nothing is lost either where such a page doesn't say that others follow", async () => {
  mostOnPage = 7;
  saysMore = false;
  const short = new DispatchPagedStream("current author");
  short.open();
  await pass(10);
  short.loadMore();
  await pass(10);
  short.refresh();
  await pass(10);
  expect(short.state.dispatches.map(({ id }) => id)).toEqual(numbers(1, 14));
  short.close();
});

test.each(["new", "d3"])("%s comes once where it has got its place below the first page", async (id) => {
  stream.loadMore();
  await pass(10);
  const change = (other: string) => {
    // A platform can name an entry twice.
    stored = stored.filter((each) => each !== other).toSpliced(25, 0, other, other);
  };
  change(id);
  stream.refresh();
  await pass(5000);
  expect(shown()).toContain(id);
  expect(shown()).toEqual([...new Set(stored)].slice(0, shown().length));

  stream.setAtTop(false);
  const before = shown();
  change("later");
  EventBus.send(EventBus.DispatchLatestChange);
  await pass(5000);
  expect(shown()).toEqual(before);
  change("d5");
  EventBus.send(EventBus.DispatchLocalUpdate, "2024-03-10", "d5");
  await pass(5000);
  expect(shown()).toContain("d5");
  stream.setAtTop(true);
  await pass(5000);
  expect(shown()).toEqual([...new Set(stored)].slice(0, shown().length));
});

test.each([true, false])(
  "of a short list, entries are shown once and leave; it says where it ends: %s",
  async (says) => {
    saysMore = says;
    stored = ["d1", "d2", "d1", "d3", "d4", "d5"];
    const short = new DispatchPagedStream("current author");
    short.open();
    await pass(10);
    expect(short.state.dispatches.map(({ id }) => id)).toEqual(numbers(1, 5));
    stored = numbers(1, 4);
    short.refresh();
    await pass(10);
    expect(short.state.dispatches.map(({ id }) => id)).toEqual(stored);
    short.close();
  },
);

test("so many new ones that nothing is in common come once the reader is back at the top", async () => {
  stream.setAtTop(false);
  stored = [...numbers(100, 130), ...stored];
  EventBus.send(EventBus.DispatchLocalCreate);
  await pass(5000);
  expect(shown()).toEqual(numbers(1, 20));
  stream.setAtTop(true);
  await pass(5000);
  expect(shown()).toEqual(numbers(100, 119));
});

test("a page without any that the reader may see ends nothing", async () => {
  const answer = platform.answers.dispatchData as (request: object) => { dispatches: { entries: object[] } };
  platform.answers.dispatchData = (request: object) => {
    const { dispatches } = answer(request);
    const entries = dispatches.entries.filter((entry) => Number((entry as { id: string }).id.slice(1)) > 40);
    return { dispatches: { ...dispatches, entries } };
  };
  stream.close();
  stream = new DispatchPagedStream("others");
  stream.open();
  await pass(100);
  expect(shown()).toEqual(numbers(41, 45));
  const lengths = new Set<number>();
  const stop = stream.listen(() => lengths.add(shown().length));
  stream.refresh();
  await pass(100);
  expect([...lengths]).toEqual([5]);
  stop();
});

test("a dispatch that was edited far from the first page shows what it says now", async () => {
  stream.loadMore();
  await pass(10);
  const page = fakeDispatchPage("d28");
  platform.answers.dispatch = { dispatches: { ...page, entries: [{ ...page.entries![0], body: "Edited" }] } };
  EventBus.send(EventBus.DispatchLocalUpdate, "2024-03-10", "d28");
  await pass(10);
  expect(stream.state.dispatches[27]).toMatchObject({ id: "d28", body: "Edited" });
});

test("a deleted dispatch leaves at once, and is back in its place if the server keeps it", async () => {
  LocalDispatchFlags.deleteDispatch("d2");
  EventBus.send(EventBus.DispatchLocalDeleteStart, "d2");
  await pass(10);
  expect(shown()).toEqual(["d1", ...numbers(3, 20)]);
  LocalDispatchFlags.restoreDispatch("d2");
  EventBus.send(EventBus.DispatchLocalUpdate);
  await pass(10);
  expect(shown()).toEqual(numbers(1, 20));
});

test("a failure keeps the list, which goes on by itself where it stopped", async () => {
  const { dispatchData } = platform.answers;
  platform.answers.dispatchData = () => new Response("", { status: 500 });
  stream.loadMore();
  await pass(10);
  expect(stream.state).toMatchObject({ isLoadingMore: false, error: expect.anything() });
  expect(shown()).toEqual(numbers(1, 20));
  platform.answers.dispatchData = dispatchData!;
  await pass(2500);
  expect(shown()).toEqual(numbers(1, 30));
  expect(stream.state.error).toBeUndefined();
});

test("a refresh that failed brings no page that nobody asked for", async () => {
  const { dispatchData } = platform.answers;
  platform.answers.dispatchData = () => new Response("", { status: 500 });
  stream.refresh();
  await pass(10);
  platform.answers.dispatchData = dispatchData!;
  await pass(2500);
  expect(stream.state.error).toBeUndefined();
  expect(shown()).toEqual(numbers(1, 20));
});
