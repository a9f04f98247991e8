/*
 * Types into a text, leaves it by pressing a button, and checks whether the focus and caret return
 * there. The press on "Look" notes the text, and the dialog taking the focus files it under that
 * button. When closing gives the focus back to "Look", it is passed on to the text. Presses on
 * other fields must not be noted like that.
 */
import { Dialog, MenuItem, TextField } from "@mui/material";
import { render, screen, waitFor } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { useState } from "react";
import { expect, test, vi } from "vitest";
import { renderWithTexts } from "../../locales/renderWithTexts";
import EditorHeader from "../layout/EditorHeader";

function Page() {
  const [isOpen, setOpen] = useState(false);
  return (
    <>
      <textarea />
      <button type="button" onClick={() => setOpen(true)}>
        Look
      </button>
      <Dialog open={isOpen}>
        <button type="button" onClick={() => setOpen(false)}>
          Close
        </button>
      </Dialog>
      <TextField select label="Kind" defaultValue="note">
        <MenuItem value="note">Note</MenuItem>
        <MenuItem value="task">Task</MenuItem>
      </TextField>
      <fieldset>
        <button type="button" onClick={() => setOpen(true)}>
          Portion
        </button>
      </fieldset>
    </>
  );
}

const user = userEvent.setup();
const press = async (name: string) => user.click(await screen.findByRole("button", { name }));

test.each([
  { way: "closes a dialog", isWritingOn: true, go: () => press("Close") },
  {
    way: "follows a link in a dialog",
    isWritingOn: false,
    go: () => {
      // The text was noted together with its history entry at the press on "Look". Changing the
      // entry before the dialog closes makes the two differ, so the focus stays out of the text.
      vi.spyOn(window.history, "state", "get").mockReturnValue({ key: "next" });
      return press("Close");
    },
  },
])(
  "who presses a button in the middle of a text and $way writes on: $isWritingOn",
  async ({ isWritingOn, go }) => {
    render(<Page />);
    const text = screen.getByRole<HTMLTextAreaElement>("textbox");
    await user.type(text, "one");
    await press("Look");
    await go();
    // MUI keeps a closing dialog in the page until its transition ends, so typing waits for that.
    await waitFor(() => expect(screen.queryByRole("dialog")).toBeNull());
    await user.keyboard(" two");
    expect(text.value).toBe(isWritingOn ? "one two" : "one");
  },
);

test("so does who was asked whether to leave, and keeps editing", async () => {
  renderWithTexts(
    <>
      <EditorHeader confirm />
      <textarea />
    </>,
  );
  const text = screen.getByRole<HTMLTextAreaElement>("textbox");
  await user.type(text, "one");
  await press("Close");
  await press("Keep editing");
  await user.keyboard(" two");
  // Nothing clicks into the text again, so this holds only if the focus is back and the caret
  // stands behind "one".
  expect(text.value).toBe("one two");
});

test("who goes on to the next field and chooses there has left the text", async () => {
  render(<Page />);
  await user.type(screen.getByRole("textbox"), "one");
  const field = screen.getByRole("combobox");
  // The select lies in a `.MuiInputBase-root`, so this press drops the text, and the focus stays
  // on the select after the menu closes.
  await user.click(field);
  await user.click(await screen.findByRole("option", { name: "Task" }));
  await waitFor(() => expect(screen.queryByRole("listbox")).toBeNull());
  expect(document.activeElement).toBe(field);
});

test("so has who chooses in a field that is a button", async () => {
  render(<Page />);
  await user.type(screen.getByRole("textbox"), "one");
  // It opens the same dialog as "Look", but its fieldset doesn't have the focus within it at the
  // press, so it counts as a field.
  const field = screen.getByRole("button", { name: "Portion" });
  await user.click(field);
  await press("Close");
  await waitFor(() => expect(screen.queryByRole("dialog")).toBeNull());
  expect(document.activeElement).toBe(field);
});
