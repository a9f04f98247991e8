import { fireEvent, screen } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { expect, test, vi } from "vitest";
import { EventBus } from "../../../core/support/events/EventBus";
import english from "../../../locales/en.json";
import { renderWithTexts } from "../../../locales/renderWithTexts";
import { EditorContext } from "../EditorContext";
import { EditorSession } from "../EditorSession";
import DispatchBlockEditor from "./DispatchBlockEditor";

function open() {
  const session = new EditorSession({});
  renderWithTexts(
    <EditorContext value={session}>
      <DispatchBlockEditor />
    </EditorContext>,
    english,
  );
  const written = () => session.blocks.map(({ kind, content }) => `${kind} ${content}`);
  return { session, user: userEvent.setup(), written };
}

test("a text is written by keyboard alone, block after block", async () => {
  const { session, user, written } = open();
  expect(document.activeElement).toBe(screen.getByRole("textbox", { name: "Title..." }));
  await user.keyboard("Lake{Enter}First{Enter}Second{Shift>}{Enter}{/Shift}line{Enter}");
  expect(written()).toEqual(["header Lake", "text First", "text Second\nline", "text "]);

  // The empty one goes again, and the caret with it to the end of the text before.
  await user.keyboard("{Backspace}!{ArrowLeft}{Enter}");
  expect(written()).toEqual(["header Lake", "text First", "text Second\nline\n!"]);

  EventBus.send(EventBus.BlockToggleText, "another editor");
  EventBus.send(EventBus.BlockToggleText, session.id);
  await vi.waitFor(() => expect(written()[2]).toBe("header Second\nline\n!"));
});

test("Enter leads past an empty title, and Backspace puts a text behind the one before, but not into a title", async () => {
  const { user, written } = open();
  await user.keyboard("{Enter}Apples{Enter}Pears{Home}{Backspace}, ");
  expect(written()).toEqual(["header ", "text Apples, Pears"]);
  await user.keyboard("{Home}{Backspace}{ArrowLeft}Fruit{ArrowRight}{Backspace}");
  expect(written()).toEqual(["header Fruit", "text Apples, Pears"]);
});

test("the arrow keys lead through an Arabic text, and from its end to the next one", async () => {
  const { user, written } = open();
  const title = screen.getByRole<HTMLTextAreaElement>("textbox", { name: "Title..." });
  title.style.direction = "rtl";
  await user.keyboard("سلام");
  title.setSelectionRange(0, 0);
  await user.keyboard("{ArrowLeft}");
  expect(document.activeElement).toBe(title);
  title.setSelectionRange(4, 4);
  await user.keyboard("{ArrowLeft}!");
  expect(written()).toEqual(["header سلام", "text !"]);
});

test("a stored note keeps its look when somebody writes on, and brings no script into the page", async () => {
  const { session } = open();
  const look = '<p style="margin-left: 40px;"><mark>So</mark> <a href="https://x.yz/">long</a></p>';
  const content = `${look}<img src="x" onerror="alert(1)">`;
  session.change((state) => ({ ...state, blocks: [{ id: "q", kind: "note", content }] }));
  const note = (await screen.findByText("So")).closest("[contenteditable]")!;
  expect(note.innerHTML).toBe(`${look}<img src="x">`);
  // Or browsers translate what people write, and it is stored so.
  expect(note.getAttribute("translate")).toBe("no");
  note.append("!");
  fireEvent.input(note);
  expect(session.blocks[0]!.content).toBe(`${look}<img src="x">!`);
});
