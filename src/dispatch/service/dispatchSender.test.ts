import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { fakePlatform } from "../../core/server/fakePlatform";
import { fakeSession } from "../../core/server/fakeSession";
import { signedOut } from "../../core/server/sessionEvents";
import { dayjs, machineFormat } from "../../core/support/dates/dates";
import { Dispatch } from "../record/Dispatch";
import { LocalDispatchFlags } from "../record/LocalDispatchFlags";
import { writtenFields } from "../record/writtenFields";
import { DispatchService } from "./DispatchService";
import { contested, dispatchSender } from "./dispatchSender";
import { fakeDispatchPage } from "./fakeDispatchPage";
import { LocalDispatches } from "./LocalDispatches";
import { newBatchId } from "./newBatchId";

const page = fakeDispatchPage("d1");
const before = { ...page.entries![0]!, userId: "me", body: "Soup", updatedAt: "2026-01-01T08:00:00Z" };

beforeEach(() => {
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout", "Date"] });
  fakeSession();
});
afterEach(() => signedOut.send());

test.each([
  { what: "its text is given back, and a coach's request for a response stays", hasFound: true, end: "Soup" },
  { what: "nothing is written over where nobody knows what it replaced", hasFound: false, end: "Stew" },
])("of an edit that arrived and is given up, $what", async ({ hasFound, end }) => {
  let stored = before;
  let answers = 0;
  const platform = fakePlatform({
    dispatch: () => ({ dispatches: { ...page, entries: [stored] } }),
    updateUserDispatch({ variables }) {
      stored = { ...stored, ...variables, updatedAt: new Date().toISOString() };
      answers += 1;
      if (answers === 1) throw new TypeError("Failed to fetch");
      return { updateUserDispatch: { id: "d1", result: true, error: null } };
    },
  });
  const found = { ...writtenFields(Dispatch.fromTransport<Dispatch>(before)), updatedAt: before.updatedAt };
  const edit = { id: "d1", userId: "me", body: "Stew", ...(hasFound && { found }) };
  const { id } = dispatchSender.add(edit, { lane: "d1" });
  // Before the outbox has looked what became of it.
  await vi.waitFor(() => expect(answers).toBe(1));
  stored = { ...stored, taskState: "confirm" };
  dispatchSender.discard(id);
  await vi.advanceTimersByTimeAsync(20_000);
  expect(dispatchSender.items).toEqual([]);
  expect(stored).toMatchObject({ body: end, taskState: "confirm" });
  expect(platform.named("updateUserDispatch")).toHaveLength(hasFound ? 2 : 1);
});

test.each([
  { what: "a page's form corrected", found: undefined },
  {
    what: "was corrected after a coach's last change",
    found: { body: "Soup", updatedAt: "2026-01-01T07:00:00Z" },
  },
])("what $what reads so in lists that are late, until somebody changes it again", async ({ found }) => {
  const listed = (entry: object) => LocalDispatches.currentList([Dispatch.fromTransport<Dispatch>(entry)])[0];
  fakePlatform({
    dispatch: { dispatches: { ...page, entries: [before] } },
    updateUserDispatch: { updateUserDispatch: { id: "d1", result: true, error: null } },
  });
  dispatchSender.add({ id: "d1", userId: "me", body: "Stew", found }, { lane: "d1" });
  await vi.waitFor(() => expect(dispatchSender.items).toEqual([]));
  expect(listed(before)?.body).toBe("Stew");
  expect(listed({ ...before, body: "Salad", updatedAt: "2026-01-01T09:00:00Z" })?.body).toBe("Salad");
});

test.each([
  { files: ["old", "new"], listed: ["new", "old"] },
  { files: [], listed: null },
])(
  "an edit to the files $files whose answer got lost is known where the server lists $listed",
  async ({ files, listed }) => {
    const photo = (id: string) => ({ id });
    let stored = { ...before, attachments: [photo("old")] as object[] | null };
    const platform = fakePlatform({
      dispatch: () => ({ dispatches: { ...page, entries: [stored] } }),
      updateUserDispatch() {
        stored = { ...stored, attachments: listed?.map(photo) ?? null, updatedAt: "2026-01-01T09:00:00Z" };
        throw new TypeError("Failed to fetch");
      },
    });
    const found = writtenFields(Dispatch.fromTransport<Dispatch>(stored as object));
    dispatchSender.add({ id: "d1", userId: "me", attachments: files, found }, { lane: "d1" });
    await vi.advanceTimersByTimeAsync(60_000);
    expect(dispatchSender.items).toEqual([]);
    expect(platform.named("updateUserDispatch")).toHaveLength(1);
    // From then on they come from the server: the device lets go of those that were picked here.
    const shown = LocalDispatches.current(Dispatch.fromTransport<Dispatch>(stored));
    expect(shown.attachments).toEqual(stored.attachments);
  },
);

test.each([
  { answer: { result: true, error: null }, isGone: true, written: [] },
  { answer: { result: false, error: "Not yours" }, isGone: false, written: ["Stew"] },
])("the change of an entry whose deletion is answered with $answer", async ({ answer, isGone, written }) => {
  const offline = () => Promise.reject(new TypeError("Failed to fetch"));
  const platform = fakePlatform({ dispatch: offline, updateUserDispatch: offline, deleteDispatch: offline });
  dispatchSender.add({ id: "d1", userId: "me", body: "Stew" }, { lane: "d1" });
  await vi.advanceTimersByTimeAsync(10);
  DispatchService.Instance.deleteDispatch("d1");
  await vi.advanceTimersByTimeAsync(10);
  platform.answers.deleteDispatch = { deleteDispatch: answer };
  const isKept = () => !isGone || platform.named("deleteDispatch").length < 2;
  platform.answers.dispatch = () => ({ dispatches: { ...page, entries: isKept() ? [before] : [] } });
  platform.answers.updateUserDispatch = { updateUserDispatch: { id: "d1", result: true, error: null } };
  await vi.advanceTimersByTimeAsync(60_000);
  expect(dispatchSender.items).toEqual([]);
  expect(platform.named("updateUserDispatch").map(({ variables }) => variables.body)).toEqual(written);
});

test("what was written for many people and a later day is looked for behind the first page, and sent once", async () => {
  const batchId = newBatchId();
  const pageOf = (userId: string, endCursor: string | null) => ({
    ...page,
    pageInfo: { count: 21, endCursor, hasNextPage: endCursor !== null },
    entries: [{ ...before, id: `of ${userId}`, userId, batchId }],
  });
  const platform = fakePlatform({
    createUserDispatch: () => Promise.reject(new TypeError("Failed to fetch")),
    dispatchData({ variables: { query, after } }) {
      // Without a range, a platform looks at the last year alone.
      if (!query.endsWith("from all time")) return { dispatches: fakeDispatchPage() };
      return { dispatches: after ? pageOf("bob", null) : pageOf("ann", "c1") };
    },
  });
  const when = machineFormat(dayjs().add(1, "month"));
  dispatchSender.add({ userId: "bob", security: "org", when, batchId }, { lane: "bob" });
  await vi.advanceTimersByTimeAsync(60_000);
  expect(platform.named("createUserDispatch")).toHaveLength(1);
  expect(dispatchSender.items).toEqual([]);
});

test("a task waits for a response again when that is deleted", async () => {
  const actions = [{ event: "response", payload: "d1", userId: "me" }];
  const platform = fakePlatform({
    deleteDispatch: { deleteDispatch: { result: true, error: null } },
    dispatch: { dispatches: { ...page, entries: [{ ...before, id: "task", actions }] } },
    removeAction: { removeAction: { result: true, error: null } },
  });
  DispatchService.Instance.deleteDispatch("d1", "task");
  await vi.waitFor(() => expect(platform.named("removeAction")).toHaveLength(1));
  expect(platform.named("removeAction")[0]!.variables).toMatchObject({
    dispatchId: "task",
    event: "response",
  });
});

test.each([
  { what: "refused", answer: () => new Response('{"error":"Not yours"}', { status: 403 }), isThere: true },
  { what: "made", answer: { deleteDispatch: { result: true, error: null } }, isThere: false },
])("a deletion that is $what ends, though its author may read nothing there", async ({ answer, isThere }) => {
  const refuse = () => new Response('{"error":"Not yours"}', { status: 403 });
  const platform = fakePlatform({ deleteDispatch: answer, dispatch: refuse });
  DispatchService.Instance.deleteDispatch("d7", "task");
  await vi.advanceTimersByTimeAsync(60_000);
  expect(platform.named("deleteDispatch")).toHaveLength(1);
  expect(LocalDispatchFlags.isDeleted("d7")).toBe(!isThere);
});

test("somebody else's change is seen, though it was made within the second in which the dispatch was read", () => {
  const read = Dispatch.fromTransport<Dispatch>(before);
  const found = { ...writtenFields(read), updatedAt: read.updatedAt };
  const now = Dispatch.fromTransport<Dispatch>({ ...before, body: "Their stew" });
  const edit = { tried: undefined, content: { id: "d1", body: "My stew", found } };
  expect([contested(read, edit), contested(now, edit)]).toEqual([[], ["body"]]);
});

const privateOnly = JSON.stringify({ properties: {}, $options: { security: { setting: "private" } } });
const written = { userId: "me", trackerId: "t1", when: "2026-01-01", body: "Secret" };

test.each([
  {
    what: "waits for its tracker, and is read by whom that says",
    tracker: new Response("", { status: 500 }),
    later: true,
    level: "private",
  },
  ...[[], null].map((trackers) => ({
    what: `stays with its author where the tracker is gone (${trackers})`,
    tracker: { trackers },
    later: false,
    level: undefined,
  })),
])("an entry that an earlier version left without a level $what", async ({ tracker, later, level }) => {
  const platform = fakePlatform({
    tracker: () => tracker,
    createUserDispatch: { createUserDispatch: { id: "d1", result: true, error: null } },
    dispatchData: { dispatches: fakeDispatchPage() },
  });
  const { id } = dispatchSender.add({ ...written, security: null, batchId: newBatchId() }, { lane: "me" });
  await vi.advanceTimersByTimeAsync(2000);
  expect(platform.named("createUserDispatch")).toEqual([]);
  if (later) platform.answers.tracker = { trackers: [{ id: "t1", name: "Diary", schemaText: privateOnly }] };
  await vi.advanceTimersByTimeAsync(60_000);
  expect(platform.named("createUserDispatch").map(({ variables }) => variables.security)).toEqual(
    level ? [level] : [],
  );
  expect(dispatchSender.items.map((item) => [item.id, item.state, item.reason])).toEqual(
    level ? [] : [[id, "held", "no-tracker"]],
  );
});

test("what its author makes private while its tracker is asked goes out private, and never as it was", async () => {
  let answer = (_reply: object) => {};
  const platform = fakePlatform({
    tracker: () =>
      new Promise<object>((resolve) => {
        answer = resolve;
      }),
    createUserDispatch: { createUserDispatch: { id: "d1", result: true, error: null } },
    dispatchData: { dispatches: fakeDispatchPage() },
  });
  const entry = { ...written, trackerId: "t9", batchId: newBatchId() };
  const { id } = dispatchSender.add(entry, { lane: "me" });
  await vi.advanceTimersByTimeAsync(100);
  dispatchSender.revise(id, { ...entry, body: "For me", security: "private" });
  answer({ trackers: [{ id: "t9", name: "Walk" }] });
  await vi.advanceTimersByTimeAsync(60_000);
  const sent = platform
    .named("createUserDispatch")
    .map(({ variables }) => [variables.body, variables.security]);
  expect(sent).toEqual([["For me", "private"]]);
});

test.each([
  { was: "private", is: "org", fields: ["security"] },
  { was: "org", is: "private", fields: [] },
  { was: "private", is: "private", fields: [] },
])("what is added to a $was entry that is $is by now contests $fields", ({ was, is, fields }) => {
  const read = Dispatch.fromTransport<Dispatch>({ ...before, security: was });
  const now = Dispatch.fromTransport<Dispatch>({ ...before, security: is });
  const edit = { tried: undefined, content: { id: "d1", body: "For me", found: writtenFields(read) } };
  expect(contested(now, edit)).toEqual(fields);
});
