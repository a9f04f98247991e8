/*
 * Renders the real composer on a faked platform and checks what keys, typed text, focus and
 * touches do to the message, the mention list and the send queue. `moveTo` sets the caret and
 * `write` types there, so the order of these calls decides where a text lands and which "@" is
 * being searched. Tests that send replace `SendQueue.send` and count its calls. Where a lookup of
 * people matters, the test sets the answer before it renders.
 */
import { act, fireEvent, screen } from "@testing-library/react";
import type { ComponentProps } from "react";
import { MemoryRouter } from "react-router";
import { beforeEach, expect, test, vi } from "vitest";
import { AppContext } from "../../core/server/AppContext";
import { fakePlatform } from "../../core/server/fakePlatform";
import { SessionOwner } from "../../core/server/SessionOwner";
import { LanguageService } from "../../core/start/LanguageService";
import { PlatformTarget } from "../../core/support/platform/nativeShell";
import { Platform } from "../../core/support/platform/Platform";
import { UnfinishedWork } from "../../core/unfinished/UnfinishedWork";
import { renderWithTexts } from "../../locales/renderWithTexts";
import { fakeUsers } from "../../people/users/fakeUsers";
import { SendQueue } from "../transport/SendQueue";
import ChatComposer from "./ChatEntry";

const ChatEntry = (props: ComponentProps<typeof ChatComposer>) => (
  <MemoryRouter>
    <ChatComposer {...props} />
  </MemoryRouter>
);

beforeEach(() => {
  // Tests that need people or another target call `fakePlatform` or `Platform.initialize` again
  // before they render.
  fakePlatform({});
  // jsdom doesn't implement this, and the mention list calls it on its selected line.
  Element.prototype.scrollIntoView = () => {};
  // Enter sends only on the web target, so most of the tests for keys depend on this.
  Platform.initialize(PlatformTarget.Web);
  SessionOwner.Instance.enter("ann@example.com", "token", "t1");
  AppContext.profile = { id: "ann" };
  AppContext.orgId = "o1";
});

/**
 * The composer keeps its own copy of the caret, which a bare `setSelectionRange` would leave
 * behind. The select event makes it read the field again.
 */
function moveTo(field: HTMLTextAreaElement, place: number) {
  field.setSelectionRange(place, place);
  fireEvent.select(field);
}

/** Puts a text where the caret is. */
function write(field: HTMLTextAreaElement, data: string, inputType = "insertText") {
  // Assigning `value` would pass through the setter that React watches, and the input event would
  // then count as no change. "end" leaves the caret behind the new text, so one `write` continues
  // the one before.
  field.setRangeText(data, field.selectionStart, field.selectionEnd, "end");
  // The composer reads both: an "@" in `data` begins a search, unless `inputType` tells of a paste
  // or a drop.
  fireEvent.input(field, { data, inputType });
}

test("Enter sends the message, unless it confirms a word of Japanese, breaks the line or ends the search for a name", async () => {
  const send = vi.spyOn(SendQueue, "send").mockResolvedValue(undefined as never);
  renderWithTexts(<ChatEntry channelId="c" isEditable startSend={vi.fn()} />);
  const field = await screen.findByRole<HTMLTextAreaElement>("textbox");
  write(field, "おはよう");
  // While characters are being composed, Enter belongs to the input method and may neither send
  // nor break the line.
  fireEvent.keyDown(field, { key: "Enter", isComposing: true });
  // Safari ends the word first.
  fireEvent.keyDown(field, { key: "Enter", keyCode: 229 });
  // Alt stands for the Mac's Option key. The composer inserts this line break itself, which is why
  // the value can be checked.
  fireEvent.keyDown(field, { key: "Enter", altKey: true });
  expect(field.value).toBe("おはよう\n");
  expect(send).not.toHaveBeenCalled();
  fireEvent.keyDown(field, { key: "Enter", keyCode: 13 });
  expect(send).toHaveBeenCalledOnce();
  write(field, "@zz");
  const isLeftToBrowser = fireEvent.keyDown(field, { key: "Enter", shiftKey: true });
  expect(isLeftToBrowser).toBe(true);
  fireEvent.keyDown(field, { key: "Enter" });
  expect(send).toHaveBeenCalledOnce();
  fireEvent.keyDown(field, { key: "Enter" });
  expect(send).toHaveBeenCalledTimes(2);
});

test("Enter also sends a mention that a word was put before, and one that was pasted", async () => {
  const send = vi.spyOn(SendQueue, "send").mockResolvedValue(undefined as never);
  renderWithTexts(<ChatEntry channelId="c" isEditable startSend={vi.fn()} />);
  const field = await screen.findByRole<HTMLTextAreaElement>("textbox");
  write(field, "@ch");
  moveTo(field, 0);
  write(field, "Hi ");
  moveTo(field, "Hi @ch".length);
  fireEvent.keyDown(field, { key: "Enter" });
  expect(field.value).toBe("Hi @channel ");
  moveTo(field, 0);
  // The choice above ended the search, so returning to the end of the mention opens no list and
  // Enter is free to send.
  write(field, "Oh ");
  moveTo(field, field.value.length);
  fireEvent.keyDown(field, { key: "Enter" });
  expect(send).toHaveBeenCalledOnce();
  // Typed, this would begin a search and take the first Enter. Pasted, it doesn't.
  write(field, "@fitwithanna", "insertFromPaste");
  fireEvent.keyDown(field, { key: "Enter" });
  expect(send).toHaveBeenCalledTimes(2);
});

// None of these fits the popup's pattern for a name: "thank" begins with a small letter, "7" is no
// letter, and the full-width sign isn't accepted. So a single Enter is enough even with nobody
// found.
test.each(["@Noah thank you", "We meet @7pm", "７時に＠渋谷"])("Enter sends “%s”", async (text) => {
  const send = vi.spyOn(SendQueue, "send").mockResolvedValue(undefined as never);
  renderWithTexts(<ChatEntry channelId="c" isEditable startSend={vi.fn()} />);
  const field = await screen.findByRole<HTMLTextAreaElement>("textbox");
  write(field, text);
  fireEvent.keyDown(field, { key: "Enter" });
  expect(send).toHaveBeenCalledOnce();
});

test("Enter behind a whole name, before anybody is found, only ends the search", async () => {
  const send = vi.spyOn(SendQueue, "send").mockResolvedValue(undefined as never);
  renderWithTexts(<ChatEntry channelId="c" isEditable startSend={vi.fn()} />);
  const field = await screen.findByRole<HTMLTextAreaElement>("textbox");
  // Both words begin with a capital, so the whole text still passes as a name that somebody may be
  // looking for.
  write(field, "@Maria Lopez");
  fireEvent.keyDown(field, { key: "Enter" });
  expect(send).not.toHaveBeenCalled();
  fireEvent.keyDown(field, { key: "Enter" });
  expect(send).toHaveBeenCalledOnce();
});

test("the sign of a Japanese keyboard finds whom to mention, too", async () => {
  renderWithTexts(<ChatEntry channelId="d" isEditable startSend={vi.fn()} />);
  const field = await screen.findByRole<HTMLTextAreaElement>("textbox");
  write(field, "では＠ch", "insertCompositionText");
  fireEvent.keyDown(field, { key: "Enter" });
  expect(field.value).toBe("では@channel ");
});

test("the back key ends the search for a name, and the text stays", async () => {
  renderWithTexts(<ChatEntry channelId="e" isEditable startSend={vi.fn()} />);
  const field = await screen.findByRole<HTMLTextAreaElement>("textbox");
  write(field, "at @ch");
  screen.getByRole("listbox");
  // This event doesn't pass through `fireEvent`, so `act` has to flush the state change before the
  // list is looked for.
  act(() => void document.dispatchEvent(new Event("backbutton")));
  expect(screen.queryByRole("listbox")).toBeNull();
  expect(field.value).toBe("at @ch");
});

test.each([
  { typed: "@김", tests: "name starts '김' or last starts '김'" },
  { typed: "@be", tests: "name starts 'be'" },
  { typed: "@br", tests: "name starts 'br' or last starts 'br'", language: "zh" },
])("who is mentioned as $typed is looked for where $tests", async ({ typed, tests, language = "en" }) => {
  vi.spyOn(LanguageService, "language").mockReturnValue(language);
  // Nobody is found here; only the request counts.
  const platform = fakePlatform({ users: { users: { entries: [] } } });
  // What one before has typed stays in its chat.
  renderWithTexts(<ChatEntry channelId={typed} isEditable startSend={vi.fn()} />);
  write(await screen.findByRole<HTMLTextAreaElement>("textbox"), typed);
  const query = `given channel [${typed}] filter ${tests} sort by first`;
  await vi.waitFor(() => expect(platform.named("users").at(-1)?.variables).toMatchObject({ query }));
});

test.each([
  { first: "민지", last: "김", typed: ["@김", "민지"], mention: "@민지김 " },
  { first: "Samuel", last: "Brooks", typed: ["@sa", "m"], mention: "@BrooksSamuel ", language: "zh" },
])("$first $last can be chosen while $typed is typed", async ({ first, last, typed, mention, language }) => {
  vi.spyOn(LanguageService, "language").mockReturnValue(language ?? "en");
  fakePlatform({ users: () => fakeUsers([{ id: "m", first, last }]) });
  renderWithTexts(<ChatEntry channelId={mention} isEditable startSend={vi.fn()} />);
  const field = await screen.findByRole<HTMLTextAreaElement>("textbox");
  write(field, typed[0]!);
  await screen.findByRole("option");
  // Nothing is awaited between this and Enter: the person must stay in the list while the longer
  // text is looked up. With an empty list, Enter would only end the search.
  write(field, typed[1]!);
  fireEvent.keyDown(field, { key: "Enter" });
  expect(field.value).toBe(mention);
});

test("the text says whom Enter would mention, for those who don't see the list", async () => {
  fakePlatform({ users: () => fakeUsers([{ id: "m", first: "Mia", last: "Berger" }]) });
  renderWithTexts(<ChatEntry channelId="f" isEditable startSend={vi.fn()} />);
  const field = await screen.findByRole<HTMLTextAreaElement>("textbox");
  // Follows the field's reference to the selected line, as a screen reader does.
  const heard = () => document.getElementById(field.getAttribute("aria-activedescendant") ?? "")?.textContent;
  write(field, "@");
  await screen.findByRole("option", { name: /Mia/ });
  expect(heard()).toContain("@channel");
  fireEvent.keyDown(field, { key: "ArrowDown" });
  expect(heard()).toContain("Mia");
  fireEvent.keyDown(field, { key: "Escape" });
  expect(heard()).toBeUndefined();
});

test('whoever left an "@" for another one can still choose somebody for it', async () => {
  renderWithTexts(<ChatEntry channelId="c" isEditable startSend={vi.fn()} />);
  const field = await screen.findByRole<HTMLTextAreaElement>("textbox");
  write(field, "@ch");
  write(field, ", ");
  write(field, "@ch");
  moveTo(field, "@ch".length);
  // Completing the first makes the text 6 characters longer, so the second "@" moves from 5 to 11.
  // Its search must move along for the last Enter to find it.
  fireEvent.keyDown(field, { key: "Enter" });
  expect(field.value).toBe("@channel , @ch");
  moveTo(field, field.value.length);
  fireEvent.keyDown(field, { key: "Enter" });
  expect(field.value).toBe("@channel , @channel ");
});

test.each([PlatformTarget.Web, PlatformTarget.Mobile])(
  'whoever sends by ear or by keys, which gives "Send" the focus, writes on in the field (%s)',
  async (target) => {
    Platform.initialize(target);
    vi.spyOn(SendQueue, "send").mockResolvedValue(undefined as never);
    renderWithTexts(<ChatEntry channelId="c" isEditable startSend={vi.fn()} />);
    const field = await screen.findByRole<HTMLTextAreaElement>("textbox");
    // In the browser, "Send" is drawn only once there is text.
    write(field, "Hello");
    const send = screen.getByRole("button", { name: "Send" });
    // `fireEvent.click` doesn't move the focus, and the composer takes it back only if the pressed
    // button has it.
    send.focus();
    fireEvent.click(send);
    expect(document.activeElement).toBe(field);
  },
);

test.each([
  { pressed: { key: "a" }, isTaken: true },
  { pressed: { key: "v", ctrlKey: true }, isTaken: true },
  { pressed: { key: "c", ctrlKey: true }, isTaken: false },
  { pressed: { key: " " }, isTaken: false },
  { pressed: { key: "a" }, isCovered: true, isTaken: false },
  { pressed: { key: "a" }, isLeaving: true, isTaken: false },
])("on a button, $pressed goes into the message: $isTaken", async (step) => {
  // Only the focus is checked, since a faked keydown enters no character. Space stays with the
  // button, which it presses, and Ctrl+C with whatever is selected.
  const { pressed, isCovered, isLeaving, isTaken } = step;
  const { container } = renderWithTexts(<ChatEntry channelId="c" isEditable startSend={vi.fn()} />);
  const field = await screen.findByRole("textbox");
  const button = await screen.findByRole("button", { name: "Mention somebody" });
  // The field may have the focus from the start, which would hide whether the key moved it.
  button.focus();
  // As an open dialog does.
  if (isCovered) container.setAttribute("aria-hidden", "true");
  // As a press on another chat, until that is drawn.
  if (isLeaving) vi.spyOn(window.history, "state", "get").mockReturnValue({ key: "next" });
  fireEvent.keyDown(button, pressed);
  expect(document.activeElement === field).toBe(isTaken);
});

test("a swipe leaves the chat on a phone, but not over what was opened from the composer", async () => {
  Platform.initialize(PlatformTarget.Mobile);
  const leave = vi.fn();
  renderWithTexts(<ChatEntry channelId="c" isEditable startSend={vi.fn()} onClose={leave} />);
  const swipe = (element: Element) => {
    // 160 pixels to the right at the same height, so it can't pass for a swipe up or down.
    fireEvent.touchStart(element, { changedTouches: [{ pageX: 40, pageY: 300 }] });
    fireEvent.touchEnd(element, { changedTouches: [{ pageX: 200, pageY: 300 }] });
  };
  swipe(screen.getByRole("textbox"));
  expect(leave).toHaveBeenCalledOnce();
  fireEvent.click(await screen.findByRole("button", { name: "Attach" }));
  // React passes touches in the sheet up to the composer, its ancestor in the tree. The count must
  // stay at one.
  swipe(await screen.findByText("Add file"));
  expect(leave).toHaveBeenCalledOnce();
});

test.each([PlatformTarget.Web, PlatformTarget.Mobile])(
  "whoever comes back to a begun message goes on at its end (%s)",
  async (target) => {
    Platform.initialize(target);
    // The draft has to be kept before the composer mounts and reads it.
    new UnfinishedWork("message", "c").keep({ text: "Thanks", people: [], notifyAll: false }, "Thanks");
    renderWithTexts(<ChatEntry channelId="c" isEditable startSend={vi.fn()} />);
    const field = screen.getByRole<HTMLTextAreaElement>("textbox");
    // The composer moves the caret only in a field that has the focus at mounting. Otherwise the
    // "@" goes to the end because no caret is known yet.
    if (target === PlatformTarget.Web) expect(field.selectionStart).toBe("Thanks".length);
    fireEvent.click(await screen.findByRole("button", { name: "Mention somebody" }));
    // Directly behind "Thanks" the sign would look like part of an address, so a space is put
    // between.
    expect(field.value).toBe("Thanks @");
  },
);
