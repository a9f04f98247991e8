import { beforeEach, expect, test, vi } from "vitest";
import { shellFiles } from "../../core/files/shellFiles";
import { OutboxFiles } from "../../core/outbox/OutboxFiles";
import { AppContext } from "../../core/server/AppContext";
import { SessionService } from "../../core/server/SessionService";
import { dayjs, machineFormat } from "../../core/support/dates/dates";
import { rememberLevel } from "../../dispatch/address/writerFacts";
import { Dispatch } from "../../dispatch/record/Dispatch";
import { DispatchBatchSaver } from "../../dispatch/service/DispatchBatchSaver";
import { Tracker } from "../../dispatch/trackers/Tracker";
import { notices } from "../../ui/notices/notices";
import { participantsOf } from "../detail/participants";
import type { DispatchEditorOptions } from "./DispatchEditorOptions";
import { draftKey, draftWork } from "./drafts";
import { EditorSession } from "./EditorSession";
import { addressOf, canSave, isDateInHeader, recipientsOf } from "./state/EditorState";
import {
  addRecipient,
  blocksChange,
  changeTime,
  dateChange,
  removeRecipient,
  swimlaneChange,
  toggle,
} from "./state/operations";
import { editedState, editOf, unsentState, writtenDispatch } from "./state/ownEdits";
import { loaded } from "./state/startState";
import { updateSecurity } from "./state/trackerChoice";

const trackerWith = (id: string, setting?: string) =>
  Tracker.fromTransport<Tracker>({
    id,
    schemaText: JSON.stringify({ properties: {}, $options: { security: { setting } } }),
  });

const trackerWithParticipants = (id: string) => {
  const $options = { participants: { setting: "available" } };
  return Tracker.fromTransport<Tracker>({ id, schemaText: JSON.stringify({ properties: {}, $options }) });
};

/** The form of the tracker has appeared. */
const show = (session: EditorSession, tracker: Tracker) => session.trackerChange(tracker.id, tracker);

beforeEach(() => {
  localStorage.clear();
  AppContext.orgId = "o1";
});

test.each([
  { at: "14:37", next: "15:00-16:00", current: "14:00-15:00" },
  { at: "22:10", next: "23:00-23:59", current: "22:00-23:00" },
  { at: "23:40", next: "23:00-23:59", current: "23:00-23:59" },
])("a dispatch that gets its times at $at ends after it begins, on its own day", ({ at, next, current }) => {
  vi.useFakeTimers({ now: dayjs(`2025-03-04T${at}`).toDate() });
  const times = ({ state }: EditorSession) => {
    const { when, startTime, endTime } = Dispatch.toTransport(state.dispatch);
    expect([startTime, endTime].map((time) => machineFormat(time!))).toEqual([when, when]);
    return `${machineFormat(startTime!, "HH:mm")}-${machineFormat(endTime!, "HH:mm")}`;
  };
  expect(times(new EditorSession({ opts: { date: "2025-03-09", features: { time: "on" } } }))).toBe(next);

  const session = new EditorSession({ opts: { date: "2025-03-09" } });
  session.change(toggle, "time");
  expect(times(session)).toBe(current);
  session.change(changeTime, dayjs("2025-03-04T23:30").toISOString(), "start");
  expect(times(session)).toBe("23:30-23:59");
});

test.each<[boolean, DispatchEditorOptions]>([
  [true, {}],
  [true, { user: "ann", swimlane: "s1", date: "2025-03-04" }],
  [false, { tracker: "t1" }],
  [false, { linkedId: "d1" }],
  [false, { batchId: "inbox-1" }],
  [false, { serviceId: "s1" }],
  [false, { data: { steps: 7 } }],
  [false, { features: { time: "on" } }],
  [false, { rule: { taskState: "confirm" } }],
  [true, { rule: { body: " \n " } }],
  [false, { rule: { body: "Hello" } }],
  [false, { rule: { attachments: ["a1"] } }],
])("that a post without a word is nothing is %s with %o", (isBlank, opts) => {
  expect(new EditorSession({ opts }).isBlank).toBe(isBlank);
});

test("a stored dispatch keeps its privacy; a new one gets what its writer chose last, or what the tracker says", () => {
  const diary = trackerWith("t1", "private");
  const first = new EditorSession({ opts: { tracker: "t1" } });
  show(first, diary);
  expect(addressOf(first.state)).toMatchObject({ level: "private" });
  first.change(updateSecurity, "org");

  const second = new EditorSession({ opts: { tracker: "t1" } });
  show(second, diary);
  expect(addressOf(second.state)).toMatchObject({ level: "org" });

  const stored = new EditorSession({ id: "d1" });
  stored.change(loaded, Dispatch.fromTransport<Dispatch>({ id: "d1", trackerId: "t1", security: "admin" }));
  show(stored, diary);
  expect(addressOf(stored.state)).toMatchObject({ level: "admin" });
  stored.chooseTracker("t2");
  show(stored, trackerWith("t2", "public"));
  expect(addressOf(stored.state)).toMatchObject({ level: "public" });
});

test("a tracker that names its swimlane makes one dispatch, not one for each recipient", () => {
  vi.spyOn(SessionService.Instance, "getSwimlaneAsPost").mockReturnValue([
    { id: "s1", handle: "news" },
  ] as never);
  const $options = { swimlaneSelection: "selected", swimlaneApply: "news" };
  const session = new EditorSession({ opts: {} });
  for (const id of ["u1", "u2"]) session.change(addRecipient, { id });
  session.chooseTracker("t1");
  show(
    session,
    Tracker.fromTransport({ id: "t1", schemaText: JSON.stringify({ properties: {}, $options }) }),
  );
  expect(addressOf(session.state)).toMatchObject({ lane: "s1" });
  expect(recipientsOf(session.state)).toEqual([]);
});

test("a new dispatch whose tracker the org has removed waits for its author, and a stored one keeps it", () => {
  const missing = Tracker.fromTransport<Tracker>([]);
  const session = new EditorSession({ opts: { tracker: "t1", data: { minutes: 10 } } });
  show(session, missing);
  expect(addressOf(session.state)).toEqual({ state: "refused", reason: "tracker" });
  const stored = new EditorSession({ id: "d1" });
  stored.change(loaded, Dispatch.fromTransport<Dispatch>({ id: "d1", trackerId: "t1" }));
  show(stored, missing);
  expect(stored.state.dispatch.trackerId).toBe("t1");
});

test.each([
  { batchId: "inbox-1", kept: "inbox-1" },
  { batchId: "save-1", kept: undefined },
])(
  "a copy of an entry of $batchId has none of its participants and comments, and the batch $kept",
  ({ batchId, kept }) => {
    const actions = [{ event: "participant", userId: "u1" }];
    const comments = [{ id: "c1", userId: "u1", text: "Nice" }];
    const session = new EditorSession({ id: "d1", opts: { clone: true } });
    session.change(loaded, Dispatch.fromTransport<Dispatch>({ id: "d1", batchId, actions, comments }), true);
    expect(participantsOf(session.state.dispatch)).toEqual([]);
    expect(session.state.dispatch.comments).toBeUndefined();
    expect(session.state.dispatch.batchId).toBe(kept);
  },
);

test("what was entered for one tracker is not sent with another, and comes back with its own", () => {
  const session = new EditorSession({ opts: { tracker: "weight", data: { "run.id": 7 } } });
  session.dataChange({ run: { id: 7 }, weight: 81 }, true, "weight");
  session.chooseTracker("meal");
  expect(session.state.dispatch.values).toEqual({ run: { id: 7 } });
  session.dataChange({ run: { id: 7 }, what: "Soup" }, true, "meal");
  // The form of before is still on the screen.
  session.dataChange({ run: { id: 7 }, weight: 81.5 }, true, "weight");
  session.chooseTracker("weight");
  expect(session.state.dispatch.values).toEqual({ run: { id: 7 }, weight: 81.5 });
  session.chooseTracker();
  expect(session.state.dispatch.values).toEqual({});
});

test("what is taken from a stored dispatch is sent as gone, not left out", () => {
  const startTime = "2025-03-04T08:00:00.000Z";
  const session = new EditorSession({ id: "d1" });
  session.change(
    loaded,
    Dispatch.fromTransport<Dispatch>({ id: "d1", trackerId: "t1", taskState: "answer", startTime }),
  );
  session.change(toggle, "time");
  session.change(toggle, "response");
  session.chooseTracker();
  const gone = { startTime: null, endTime: null, taskState: null, trackerId: null };
  // The outbox converts it once more.
  expect(Dispatch.toTransport(writtenDispatch(session.state))).toMatchObject(gone);
});

test("a member's entry stays theirs when somebody else takes them off the recipients", () => {
  AppContext.profile = { id: "admin" };
  const sent = vi.spyOn(DispatchBatchSaver, "saveDispatch").mockReturnValue([]);
  const stored = Dispatch.fromTransport<Dispatch>({ id: "d1", userId: "ann", when: "2025-03-04" });
  const edit = new EditorSession({ id: "d1" });
  edit.change(editedState, stored, []);
  edit.change(removeRecipient, "ann");
  edit.change(dateChange, "2025-03-05");
  edit.save();
  expect(sent.mock.lastCall?.slice(0, 2)).toEqual([
    expect.objectContaining({
      id: "d1",
      when: "2025-03-05",
      found: expect.objectContaining({ userId: "ann" }),
    }),
    ["ann"],
  ]);
  expect(sent.mock.lastCall?.[0]).not.toHaveProperty("userId");
});

test.each([
  { what: "for others", notice: "Planned: Mar 9, 2025", people: ["ann"] },
  { what: "for another day", notice: "Planned: Mar 10, 2025", date: "2025-03-10" },
  { what: "where it will stand", notice: undefined },
])("whoever plans something $what is told: $notice", ({ notice, people = [], date }) => {
  vi.useFakeTimers({ now: new Date(2025, 2, 4, 12) });
  AppContext.profile = { id: "me" };
  vi.spyOn(DispatchBatchSaver, "saveDispatch").mockReturnValue([]);
  const shown = vi.spyOn(notices, "show").mockReturnValue();
  const session = new EditorSession({ opts: { date: "2025-03-09" } });
  for (const id of people) session.change(addRecipient, { id });
  session.change(dateChange, date);
  session.save();
  expect(shown.mock.lastCall?.[0].text).toBe(notice);
});

test("a tracker without times drops those that its author switched on before, not those that the page gave", () => {
  const sent = vi.spyOn(DispatchBatchSaver, "saveDispatch").mockReturnValue([]);
  const hasTimes = (session: EditorSession) => {
    session.chooseTracker("t1");
    show(session, trackerWith("t1"));
    session.save();
    return "startTime" in sent.mock.lastCall![0];
  };
  expect(hasTimes(new EditorSession({ opts: { features: { time: "on" } } }))).toBe(true);
  const session = new EditorSession({});
  session.change(toggle, "time");
  expect(hasTimes(session)).toBe(false);
});

test.each([
  { page: "says nothing of them", opts: {}, isHidden: false },
  { page: "hides them", opts: { features: { time: "hidden" } }, isHidden: true },
])("times that a wrongly chosen tracker hid are as before without it, where the page $page", (given) => {
  const session = new EditorSession({ opts: given.opts });
  session.change(changeTime, dayjs("2025-03-04T12:00").toISOString(), "start");
  session.chooseTracker("t1");
  show(session, trackerWith("t1"));
  session.chooseTracker();
  expect(isDateInHeader(session.state)).toBe(given.isHidden);
});

test("what a tracker suggests for new entries changes none that is stored", () => {
  vi.spyOn(SessionService.Instance, "getSwimlaneAsPost").mockReturnValue([
    { id: "s1", handle: "news" },
  ] as never);
  const $options = {
    swimlaneSelection: "selected",
    swimlaneApply: "news",
    requireResponse: "enabled",
    requireResponseApply: "confirm",
  };
  const walk = Tracker.fromTransport<Tracker>({
    id: "t1",
    schemaText: JSON.stringify({ properties: {}, $options }),
  });
  const session = new EditorSession({ id: "d1" });
  session.change(
    editedState,
    Dispatch.fromTransport<Dispatch>({ id: "d1", userId: "ann", trackerId: "t1" }),
    [],
  );
  show(session, walk);
  expect(editOf(session.state)).toBeUndefined();
});

test("an entry that an admin takes out of its swimlane is its author's", () => {
  AppContext.profile = { id: "admin" };
  const sent = vi.spyOn(DispatchBatchSaver, "saveDispatch").mockReturnValue([]);
  const session = new EditorSession({ id: "d1" });
  session.change(
    editedState,
    Dispatch.fromTransport<Dispatch>({ id: "d1", swimlaneId: "s1", authorId: "ann" }),
    [],
  );
  session.change(swimlaneChange);
  session.save();
  expect(sent.mock.lastCall?.[1]).toEqual(["ann"]);
  expect(sent.mock.lastCall?.[0]).toMatchObject({ id: "d1", userId: "ann" });
});

test("a time that was written on another continent stays on its moment's day", () => {
  const startTime = dayjs("2025-03-04T23:30").toISOString();
  const session = new EditorSession({ id: "d1" });
  session.change(
    editedState,
    Dispatch.fromTransport<Dispatch>({ id: "d1", when: "2025-03-05", startTime }),
    [],
  );
  expect(editOf(session.state)).toBeUndefined();
  session.change(changeTime, dayjs("2025-03-04T20:00").toISOString(), "start");
  expect(editOf(session.state)).toMatchObject({
    when: "2025-03-04",
    startTime: dayjs("2025-03-04T20:00").toISOString(),
  });
});

test("a private entry whose page reloads before its form is there stays private", () => {
  AppContext.profile = { id: "me" };
  const sent = vi.spyOn(DispatchBatchSaver, "saveDispatch").mockReturnValue([]);
  const props = { opts: {} };
  const first = new EditorSession(props);
  first.enter();
  first.draft.touches.onKeyDownCapture();
  first.chooseTracker("t1");
  first.draft.keep();
  const again = new EditorSession(props);
  expect(again.continues).toBeDefined();
  again.save();
  expect(sent).not.toHaveBeenCalled();
  show(again, trackerWith("t1", "private"));
  again.save();
  expect(sent.mock.lastCall?.[0]).toMatchObject({ trackerId: "t1", security: "private" });
});

test("a lane that is chosen and taken away again leaves the person whom it was for", () => {
  AppContext.profile = { id: "me" };
  vi.spyOn(SessionService.Instance, "getSwimlaneAsPost").mockReturnValue([{ id: "s1" }] as never);
  const session = new EditorSession({ opts: { user: "ann" } });
  session.change(swimlaneChange, "s1");
  expect(recipientsOf(session.state)).toEqual([]);
  session.change(swimlaneChange);
  expect(recipientsOf(session.state)).toEqual(["ann"]);
});

const openings = { opts: {} };
const key = () => draftKey(openings);

/** What is sent when somebody goes on with it, and its tracker's form has come. */
function sentOf(draft: object, tracker?: Tracker) {
  const sent = vi.spyOn(DispatchBatchSaver, "saveDispatch").mockReturnValue([]);
  draftWork(key()).keep(draft as never);
  const session = new EditorSession(openings);
  if (tracker) show(session, tracker);
  session.save();
  return sent.mock.lastCall?.[0];
}

test("a draft of before the update is read by whom its tracker says, and goes to whom it was for", () => {
  AppContext.profile = { id: "me" };
  const when = "2025-03-04";
  const dispatch = { when, trackerId: "t1", security: null };
  expect(sentOf({ dispatch, recipients: [] }, trackerWith("t1", "private"))).toMatchObject({
    when,
    security: "private",
  });
  const chosen = { dispatch: { ...dispatch, security: "admin" }, recipients: ["ann"] };
  expect(sentOf(chosen, trackerWith("t1", "private"))).toMatchObject({ security: "admin" });
  expect(vi.mocked(DispatchBatchSaver.saveDispatch).mock.lastCall?.[1]).toEqual(["ann"]);
});

test("what is finished later is an entry of that day, unless somebody chose its own", () => {
  vi.useFakeTimers({ now: dayjs("2025-03-04T22:00").toDate() });
  AppContext.profile = { id: "me" };
  const write = (...chosen: string[]) => {
    const session = new EditorSession(openings);
    session.enter();
    session.draft.touches.onKeyDownCapture();
    session.change(blocksChange, [{ id: "1", kind: "text", content: "Soup" }]);
    for (const day of chosen) session.change(dateChange, day);
    session.draft.keep();
    return session;
  };
  const comeBack = {
    toTheScreen: () => void document.dispatchEvent(new Event("visibilitychange")),
    toTheKeyboard: ({ draft }: EditorSession) => draft.touches.onKeyDownCapture(),
  };
  const open = write();
  vi.setSystemTime(dayjs("2025-03-05T00:30").toDate());
  for (const act of Object.values(comeBack)) act(open);
  expect(open.state.dispatch.when).toBe("2025-03-04");
  for (const [index, act] of Object.values(comeBack).entries()) {
    const today = `2025-03-1${index}`;
    vi.setSystemTime(dayjs(`${today}T08:00`).toDate());
    act(open);
    expect(open.state.dispatch.when).toBe(today);
    expect(new EditorSession(openings).state.dispatch.when).toBe(today);
  }
  const chosen = write("2025-03-04");
  vi.setSystemTime(dayjs("2025-03-12T08:00").toDate());
  for (const act of Object.values(comeBack)) act(chosen);
  for (const { state } of [chosen, new EditorSession(openings)])
    expect(state.dispatch.when).toBe("2025-03-04");
  vi.useRealTimers();
});

test("what stands on the screen is what is sent: a tracker's first words, and no text that it hides", () => {
  AppContext.profile = { id: "me" };
  const sent = vi.spyOn(DispatchBatchSaver, "saveDispatch").mockReturnValue([]);
  const withOptions = (id: string, $options: object) =>
    Tracker.fromTransport<Tracker>({ id, schemaText: JSON.stringify({ properties: {}, $options }) });
  const begun = new EditorSession({ opts: { tracker: "t1" } });
  show(begun, withOptions("t1", { blocks: [{ kind: "text", content: "Today I felt" }] }));
  begun.save();
  expect(sent.mock.lastCall?.[0]).toMatchObject({ body: "Today I felt" });

  const hidden = new EditorSession({ opts: {} });
  hidden.change(blocksChange, [{ id: "1", kind: "text", content: "Dear diary" }]);
  hidden.chooseTracker("t2");
  show(hidden, withOptions("t2", { body: "none" }));
  hidden.save();
  expect(sent.mock.lastCall?.[0].body ?? "").toBe("");
  expect(JSON.stringify(sent.mock.lastCall?.[0])).not.toContain("diary");
});

test("who gets a stored entry, too, gets one of their own: another batch, no day of somebody's program", () => {
  AppContext.profile = { id: "coach" };
  const sent = vi.spyOn(DispatchBatchSaver, "saveDispatch").mockReturnValue([]);
  const ofAnn = {
    id: "d1",
    userId: "ann",
    batchId: "save-1",
    programStatus: "Reset | Day 3",
    programId: "p1",
  };
  const session = new EditorSession({ id: "d1" });
  session.change(editedState, Dispatch.fromTransport<Dispatch>(ofAnn), []);
  session.chooseTracker("t1");
  show(session, trackerWith("t1"));
  session.change(addRecipient, { id: "bob" });
  session.save();
  const [entry, people] = sent.mock.lastCall!;
  expect(people).toEqual(["bob"]);
  const { id, batchId, programStatus, programId } = entry;
  expect([id, batchId, programStatus, programId]).toEqual(Array(4).fill(undefined));
});

test("a level that is chosen in another window doesn't change whom an open editor names", () => {
  const session = new EditorSession({ opts: { tracker: "t1" } });
  show(session, trackerWith("t1", "private"));
  rememberLevel("t1", "org");
  expect(addressOf(session.state)).toMatchObject({ level: "private" });
});

test("an entry that its page wants private stays so when its author opens it before it is sent", () => {
  const content = { trackerId: "t1", wished: { level: "private" }, writer: { me: "me", lanes: [] } };
  const session = new EditorSession({ opts: {} });
  session.change(() => unsentState([{ content, files: [], writtenAt: 0 } as never]));
  show(session, trackerWith("t1", "org"));
  expect(addressOf(session.state)).toMatchObject({ level: "private" });
});

test.each([
  { what: "a film that is still processed", url: null, edits: { id: "d1" } },
  { what: "the picture of a copy that waits", url: "https://files.test/a1", edits: undefined },
])("$what stays in its entry when a word is corrected", async ({ url, edits }) => {
  AppContext.profile = { id: "me" };
  const sent = vi.spyOn(DispatchBatchSaver, "saveDispatch").mockReturnValue([]);
  const blocks = JSON.stringify([
    { kind: "text", content: "Helo" },
    { kind: "attachment", content: "a1" },
  ]);
  const stored = { id: "d1", userId: "me", security: "org", blocks, attachments: [{ id: "a1", url }] };
  const session = new EditorSession({ id: "d1" });
  if (edits) session.change(editedState, Dispatch.fromTransport<Dispatch>(stored), []);
  else {
    const content = { ...stored, id: undefined, attachments: ["a1"] };
    session.change(() => unsentState([{ content, files: [], writtenAt: 0 } as never]));
  }
  await session.uploads.find();
  session.change(
    blocksChange,
    session.blocks.map((block) => ({ ...block, content: block.content?.replace("Helo", "Hello") })),
  );
  session.save();
  const [{ attachments = ["a1"], blocks: written }] = sent.mock.lastCall!;
  expect([attachments, JSON.parse(written!)]).toMatchObject([
    ["a1"],
    [{ content: "Hello" }, { content: "a1" }],
  ]);
});

test("an entry waits for the film that the phone still reads for it, and is discarded with it", async () => {
  AppContext.profile = { id: "me" };
  let read = (_film: File) => {};
  vi.spyOn(shellFiles, "fileAt").mockImplementation(() => new Promise((done) => (read = done)));
  const keep = vi.spyOn(OutboxFiles.Instance, "add");
  const session = new EditorSession({ opts: {} });
  expect(canSave(session.state)).toBe(true);
  const reading = session.uploads.target.processNativeFile("/film.mp4");
  expect(canSave(session.state)).toBe(false);
  session.discard();
  read(new File(["x"], "film.mp4"));
  await reading;
  expect(keep).not.toHaveBeenCalled();
});

test("an editor may close without a question until it has a picture, a measured time or a page that was filled in", async () => {
  AppContext.profile = { id: "me" };
  const session = new EditorSession({ opts: {} });
  expect(session.isUntouched).toBe(true);
  // Nobody has touched the editor: the camera opened by itself.
  vi.spyOn(shellFiles, "fileAt").mockResolvedValue(new File(["x"], "soup.jpg"));
  const reading = session.uploads.target.processNativeFile("/soup.jpg");
  expect(session.isUntouched).toBe(false);
  await reading;
  expect(session.isUntouched).toBe(false);
  session.discard();

  const timed = new EditorSession({ opts: { tracker: "run" } });
  timed.dataChange({ time: 9 }, false, "run");
  expect(timed.isUntouched).toBe(true);
  timed.dataChange({ time: 11 }, true, "run");
  expect(timed.isUntouched).toBe(false);

  const paged = new EditorSession({ opts: {} });
  const page = document.createElement("div");
  paged.draft.touches.onInputCapture({ target: page });
  expect(paged.isUntouched).toBe(true);
  page.dataset.form = "";
  paged.draft.touches.onInputCapture({ target: page });
  expect(paged.isUntouched).toBe(false);
});

test("who is taken off an unsent entry's participants doesn't get it, nor who took part under a tracker of before", () => {
  AppContext.profile = { id: "me" };
  const sent = vi.spyOn(DispatchBatchSaver, "saveDispatch").mockReturnValue([]);
  const content = { trackerId: "t1", participants: [{ id: "ann", role: "participant" }] };
  const open = () => {
    const session = new EditorSession({ opts: {} });
    session.change(() => unsentState([{ content, files: [], writtenAt: 0 } as never]));
    show(session, trackerWithParticipants("t1"));
    return session;
  };
  const session = open();
  session.removeParticipant("ann");
  session.save();
  expect(sent.mock.lastCall?.[0]).toMatchObject({ participants: undefined });
  const post = open();
  post.chooseTracker();
  post.save();
  expect(sent.mock.lastCall?.[0]).toMatchObject({ participants: undefined });
});

test("who takes part stays as it was changed last, through all trackers that offer it", () => {
  const session = new EditorSession({ opts: {} });
  const choose = (tracker: Tracker) => {
    session.chooseTracker(tracker.id);
    show(session, tracker);
  };
  choose(trackerWithParticipants("t1"));
  session.addParticipant({ id: "ann" });
  choose(trackerWithParticipants("t2"));
  session.addParticipant({ id: "bob" });
  session.removeParticipant("ann");
  choose(trackerWith("t3"));
  expect(session.state.initialParticipants).toEqual([]);
  choose(trackerWithParticipants("t1"));
  expect(session.state.initialParticipants).toEqual([{ id: "bob", role: "participant" }]);
});

test("who takes part because the page says so still does when its author opens the unsent entry again", () => {
  AppContext.profile = { id: "me" };
  const sent = vi.spyOn(DispatchBatchSaver, "saveDispatch").mockReturnValue([]);
  const participants = [{ id: "coach", role: "participant" }];
  const session = new EditorSession({ opts: { tracker: "t1", rule: { participants } } });
  show(session, trackerWith("t1"));
  session.save();
  const content = sent.mock.lastCall![0];
  expect(content).toMatchObject({ participants });
  const again = new EditorSession({ opts: {} });
  again.change(() => unsentState([{ content, files: [], writtenAt: 0 } as never]));
  show(again, trackerWith("t1"));
  again.save();
  expect(sent.mock.lastCall![0]).toMatchObject({ participants });
});

test("what is sent is no draft any more, though the page ends in that moment", () => {
  AppContext.profile = { id: "me" };
  vi.spyOn(DispatchBatchSaver, "saveDispatch").mockReturnValue([]);
  const session = new EditorSession(openings);
  session.enter();
  session.draft.touches.onKeyDownCapture();
  session.change(blocksChange, [{ id: "1", kind: "text", content: "Soup" }]);
  session.save();
  expect(session.draft.isKept).toBe(false);
});

test("the camera opens by itself once, also when the phone throws the page away meanwhile", async () => {
  vi.stubGlobal("ResizeObserver", class {});
  vi.useFakeTimers();
  const opensCamera = async () => {
    vi.resetModules();
    const page = await import("./EditorSession");
    const session = new page.EditorSession({ opts: { triggerMedia: "camera" } });
    const camera = vi.spyOn(session.uploads.target, "camera").mockReturnValue();
    session.enter();
    vi.advanceTimersByTime(1000);
    return camera.mock.calls.length > 0;
  };
  expect(await opensCamera()).toBe(true);
  vi.spyOn(document, "hidden", "get").mockReturnValue(true);
  document.dispatchEvent(new Event("visibilitychange"));
  expect(await opensCamera()).toBe(false);
});
