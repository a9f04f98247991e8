/*
 * Renders the cards and their parts, and calls the helpers behind them, on dispatches built from
 * plain transport objects. Each test begins on the web platform as person "me" of org "o1", and
 * ends with a sign-out that empties the list of sent comments. The tests of comments go the whole
 * way: LocalCommentCache takes a text, commentSender sends it through a fake platform, and what
 * cannot be delivered turns up as a notice. Tests that depend on waiting replace the clock and
 * move it by hand.
 */
import { act, fireEvent, screen } from "@testing-library/react";
import { MemoryRouter } from "react-router";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { AppContext } from "../../core/server/AppContext";
import { fakePlatform } from "../../core/server/fakePlatform";
import { signedOut } from "../../core/server/sessionEvents";
import { Platform } from "../../core/support/platform/Platform";
import { settings } from "../../core/support/platform/settings";
import { Dispatch } from "../../dispatch/record/Dispatch";
import { fakeDispatchPage } from "../../dispatch/service/fakeDispatchPage";
import { renderWithTexts } from "../../locales/renderWithTexts";
import NoticeBar from "../../ui/notices/NoticeBar";
import { cardAttachments } from "./cardAttachments";
import { commentSender } from "./commentSender";
import DispatchBlockList from "./DispatchBlockList";
import DispatchBodyView from "./DispatchBodyView";
import DispatchCard from "./DispatchCard";
import DispatchDate from "./DispatchDate";
import DispatchTitleLine from "./DispatchTitleLine";
import LikedByLine from "./LikedByLine";
import { LocalCommentCache } from "./LocalCommentCache";

beforeEach(() => {
  // The table of attachments switches to "mobile" in between, so the platform is set anew for
  // every test.
  Platform.initialize("web");
  AppContext.orgId = "o1";
  AppContext.profile = { id: "me", name: "Mia Berger" } as never;
});
// commentSender.ts forgets its sent comments on this event. The dispatches here share the id "d1",
// so without it a comment of one test would count among those of the next.
afterEach(() => signedOut.send());

/**
 * The given fields come last and win over the defaults, so `userId: undefined` takes the person
 * away. By default the dispatch belongs to "you", not to the signed-in "me".
 */
const dispatchOf = (fields: object) =>
  Dispatch.fromTransport({
    id: "d1",
    userId: "you",
    authorId: "you",
    when: "2024-03-10",
    ...fields,
  }) as Dispatch;

const files = [
  { id: "a", contentType: "image/png" },
  { id: "b", contentType: "image/jpeg" },
  { id: "g", contentType: "image/gif" },
  { id: "p", contentType: "application/pdf" },
];
/**
 * Blocks travel as a JSON string, and the content of an attachment block is the id of an entry in
 * `attachments`.
 */
const named = (...ids: string[]) =>
  JSON.stringify(ids.map((content) => ({ id: content, kind: "attachment", content })));

// The same two pictures give two on the web and one on a phone, while of "b", "g" and "a" only the
// first named is left. An id without an attachment is skipped, and a card whose blocks name
// nothing else stays empty. Only blocks that name no attachment at all fall back to the first
// file, "a".
test.each([
  { blocks: named("a", "b"), target: "web", shown: ["a", "b"] },
  { blocks: named("a", "b"), target: "mobile", shown: ["a"] },
  { blocks: named("b", "g", "a"), target: "web", shown: ["b"] },
  { blocks: named("gone", "p"), target: "web", shown: ["p"] },
  { blocks: named("gone"), target: "web", shown: [] },
  { blocks: '[{"id":"t","kind":"text","content":"Hello"}]', target: "web", shown: ["a"] },
] as const)("a card on $target shows $shown of the blocks $blocks", ({ blocks, target, shown }) => {
  Platform.initialize(target);
  const attachments = cardAttachments(dispatchOf({ blocks, attachments: files }));
  expect(attachments.map(({ record }) => record.id)).toEqual(shown);
});

// An empty second text adds nothing to read, so "more" appears only when a further block has
// words.
test.each([
  { texts: ["Bring water."], shown: "Bring water." },
  { texts: ["Bring water.", ""], shown: "Bring water." },
  { texts: ["Bring water.", "And a hat."], shown: "Bring water. more" },
])("the card of $texts reads $shown", ({ texts, shown }) => {
  const blocks = JSON.stringify(texts.map((content, index) => ({ id: `t${index}`, kind: "text", content })));
  const { container } = renderWithTexts(<DispatchBodyView dispatch={dispatchOf({ blocks })} />);
  expect(container.textContent?.trim().replace(/\s+/g, " ")).toBe(shown);
});

// A dash before a figure doesn't decide it alone: "- 2 eggs" beside another line with a dash is an
// entry, "- 0.7 kg" under a plain line is none.
test.each([
  { lines: ["- 2 eggs", "- bread"], entries: 2 },
  { lines: ["This week:", "- 0.7 kg"], entries: 0 },
])("$lines has $entries entries of a list, though each line is a block", ({ lines, entries }) => {
  const blocks = JSON.stringify(lines.map((content) => ({ id: content, kind: "text", content })));
  renderWithTexts(<DispatchBlockList dispatch={dispatchOf({ blocks })} />);
  expect(screen.queryAllByRole("listitem")).toHaveLength(entries);
});

// Up to three names are written out and the rest is counted: of five people three are named, which
// leaves "2 more".
test.each([
  { names: ["Ann"], text: "Liked by Ann" },
  { names: ["Ann", "Bo"], text: "Liked by Ann and Bo" },
  { names: ["Ann", "Bo", "Cy"], text: "Liked by Ann, Bo and Cy" },
  { names: ["Ann", "Bo", "Cy", "Di", "Ed"], text: "Liked by Ann, Bo, Cy and 2 more" },
])("$text", ({ names, text }) => {
  const actions = names.map((userName) => ({ event: "like", userId: userName, userName }));
  const { container } = renderWithTexts(<LikedByLine dispatch={dispatchOf({ actions })} variant="icon" />);
  expect(container).toHaveProperty("textContent", text);
});

test("the picture of a copied entry shows while the copy waits, which knows its id alone", async () => {
  const picture = { id: "a", contentType: "image/png", fileName: "a.png", url: "https://files.test/a.png" };
  fakePlatform({ attachment: { attachment: picture } });
  // The copy has neither url nor file name. "a.png" comes from the platform's answer alone, so
  // finding the button proves that the picture was asked for by its id.
  const copy = dispatchOf({ blocks: named("a"), attachments: [{ id: "a", url: null }] });
  renderWithTexts(<DispatchBlockList dispatch={copy} />);
  expect(await screen.findByRole("button", { name: "Open picture a.png" })).toBeTruthy();
});

test("a comment shows from the moment on in which it is posted, and once when the server's copy arrives", async () => {
  fakePlatform({ addComment: { addComment: { result: true, error: null } } });
  const earlier = { id: "c1", userId: "me", text: "Yes!" };
  const before = dispatchOf({ comments: [earlier] });
  LocalCommentCache.addComment(before, "Yes!");
  // As keyboards write it that suggest words.
  LocalCommentCache.addComment(before, "Yes! ");
  // Reads the comments as after a fresh load that brought the given ones. Stored ids such as "c1"
  // stay as they are, and whatever else a local comment has for an id becomes "here".
  const ids = (comments: object[]) =>
    LocalCommentCache.getComments(dispatchOf({ comments })).map(({ id }) =>
      /^c\d$/.test(id ?? "") ? id : "here",
    );
  // "c1" has the same author and words as both new comments but was there before them, so it must
  // not pass for the copy of either.
  expect(ids([earlier])).toEqual(["c1", "here", "here"]);
  // Waits until no comment is tied to an unsent item. The two still show afterwards, because sent
  // comments are kept until a loaded dispatch contains their copies.
  await vi.waitFor(() =>
    expect(LocalCommentCache.getComments(before).every(({ item }) => item === undefined)).toBe(true),
  );
  // One stored copy replaces one local comment: "c2" takes the place of the first, and the second
  // stays until "c3" arrives.
  expect(ids([earlier, { ...earlier, id: "c2" }])).toEqual(["c1", "c2", "here"]);
  expect(ids([earlier, { ...earlier, id: "c2" }, { ...earlier, id: "c3" }])).toEqual(["c1", "c2", "c3"]);
});

// The first request stores "c1" and the second fails without storing anything. When the sender
// then looks for the second comment, copiesOf has already given "c1" to the first, so the second
// counts as missing and goes out again.
test("of two equal comments each arrives, though the second is asked for after the first", async () => {
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout", "Date"] });
  const comments: object[] = [];
  let requests = 0;
  fakePlatform({
    addComment() {
      requests += 1;
      // It throws before the push, so the server holds no trace of this attempt, though it was
      // counted.
      if (requests === 2) throw new TypeError("Failed to fetch");
      comments.push({ id: `c${requests}`, userId: "me", text: "Yes!" });
      return { addComment: { result: true, error: null } };
    },
    dispatch: () => ({ dispatches: { entries: [{ id: "d1", comments }] } }),
  });
  const dispatch = dispatchOf({ comments: [] });
  LocalCommentCache.addComment(dispatch, "Yes!");
  LocalCommentCache.addComment(dispatch, "Yes! ");
  // The async variant lets promises settle between the timers, which the chain of request, failure
  // and repetition needs.
  await vi.advanceTimersByTimeAsync(15_000);
  expect(comments).toHaveLength(2);
});

// The platform refuses the comment, and reading the dispatch finds none, so commentSender replaces
// the refusal with the text about a deleted entry and holds the item.
test("comments on a dispatch that is gone are sent once, and their author can copy the words of each", async () => {
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout", "Date"] });
  const platform = fakePlatform({
    addComment: { addComment: { result: false, error: "No such dispatch" } },
    dispatch: { dispatches: fakeDispatchPage() },
  });
  const texts = ["Well done!", "Where was that?"];
  for (const text of texts) LocalCommentCache.addComment(dispatchOf({ comments: [] }), text);
  await vi.advanceTimersByTimeAsync(120_000);
  // Two comments make two requests even after two minutes: a refusal is final and isn't tried
  // again.
  expect(platform.named("addComment")).toHaveLength(2);
  renderWithTexts(<NoticeBar />);
  // The later comment's notice is expected first. getByText fails on several matches, so this also
  // checks that one notice shows at a time.
  for (const text of texts.reverse()) {
    expect(screen.getByText(text)).toBeTruthy();
    expect(screen.getByText(/has been deleted meanwhile/)).toBeTruthy();
    // Close discards the held item as well as its notice, which is why the outbox is empty in the
    // end.
    fireEvent.click(screen.getByText("Close"));
  }
  await vi.advanceTimersByTimeAsync(20_000);
  expect(commentSender.items).toEqual([]);
});

test("a card that stays on the screen tells how long ago it was written by now", () => {
  vi.useFakeTimers({ now: new Date("2024-03-10T09:00:30") });
  const now = new Date().toISOString();
  renderWithTexts(<DispatchDate dispatch={dispatchOf({ createdAt: now, updatedAt: now })} />);
  expect(screen.getByText("a few seconds ago")).toBeTruthy();
  // The passing time makes the component draw itself again, and act applies that before the next
  // check.
  act(() => void vi.advanceTimersByTime(20 * 60_000));
  expect(screen.getByText("20 minutes ago")).toBeTruthy();
});

test("a card follows its dispatch when that was edited, and cuts long texts after a word", () => {
  const card = (body: string) => (
    <MemoryRouter>
      <DispatchCard dispatch={dispatchOf({ body, displayName: "Ann" })} />
    </MemoryRouter>
  );
  const { rerender } = renderWithTexts(card("Before"));
  expect(screen.getByText("Before")).toBeTruthy();
  // The text has 30 * 5 + 3 = 153 characters. 25 words with the ellipsis take 125, and 26 would
  // take 130, so the cut has to come after 25 words at the latest.
  rerender(card(`${"word ".repeat(30)}end`));
  expect(screen.queryByText("Before")).toBeNull();
  const text = screen.getByText(/^word/).textContent!;
  expect(text).toMatch(/word…$/);
  expect(text.length).toBeLessThanOrEqual(128);
});

// A person's surname shrinks to its initial, but the name of a swimlane stays whole, though it has
// two words as well.
test.each([
  { fields: { displayName: "Ann Smith" }, name: "Ann S." },
  {
    fields: { displayName: "Morning Runners", userId: undefined, swimlaneId: "s1" },
    name: "Morning Runners",
  },
])("an org with short names shows $name", ({ fields, name }) => {
  // The setting is made to name the org that beforeEach signed in to.
  vi.spyOn(settings, "SHORT_NAME_ORG_ID", "get").mockReturnValue("o1");
  renderWithTexts(<DispatchTitleLine dispatch={dispatchOf(fields)} />);
  expect(screen.getByRole("heading")).toHaveProperty("textContent", name);
});

// A body, a header block or a display format that yields "5 km" is each enough to leave the
// tracker's name out.
test.each([
  { fields: {}, isNamed: true },
  { fields: { body: "Rainy" }, isNamed: false },
  { fields: { blocks: '[{"id":"h","kind":"header","content":"Rainy"}]' }, isNamed: false },
  { fields: { displayFormat: "{values.km} km", data: '{"km":5}' }, isNamed: false },
])("an entry of which nothing can be read names its tracker: $fields", ({ fields, isNamed }) => {
  const dispatch = dispatchOf({ displayName: "Ann", trackerName: "Run", ...fields });
  renderWithTexts(
    <MemoryRouter>
      <DispatchCard dispatch={dispatch} />
    </MemoryRouter>,
  );
  expect(screen.queryByText("Run") !== null).toBe(isNamed);
});
