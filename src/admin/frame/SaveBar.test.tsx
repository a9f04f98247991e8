/*
 * Checks what presses on the save bar do to a draft and to the focus, and what the status says
 * once a save is through. The drafts are plain objects with only the fields a test needs, so
 * nothing is really stored. The tests count calls, look at the focused element or read the status.
 * Most presses go through userEvent; the double click is built from single events, because it
 * depends on their `detail`.
 */
import { fireEvent, screen } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { expect, test, vi } from "vitest";
import type { RecordDraft } from "../../core/saving/RecordDraft";
import { renderWithTexts } from "../../locales/renderWithTexts";
import { followDoubleClicks } from "../../ui/dialogs/doubleClicks";
import type { AdminEntity } from "./AdminEntity";
import SaveBar from "./SaveBar";
import SavedStatus from "./SavedStatus";

test("whoever saves by keyboard isn't led to the text in which they last saved by mouse", async () => {
  // The mock doesn't change the draft, so the bar stays and its button can be pressed a second
  // time.
  const draft = { isChanged: true, save: vi.fn() } as unknown as RecordDraft<AdminEntity>;
  renderWithTexts(
    <>
      <textarea />
      <SaveBar draft={draft} />
    </>,
  );
  const user = userEvent.setup();
  const text = screen.getByRole("textbox");
  await user.click(text);
  await user.click(screen.getByRole("button", { name: "Save" }));
  expect(document.activeElement).toBe(text);
  // Focused directly and not by a click, so that no pointer takes part in the second save.
  screen.getByRole("button", { name: "Save" }).focus();
  await user.keyboard("{Enter}");
  expect(draft.save).toHaveBeenCalledTimes(2);
  expect(document.activeElement).not.toBe(text);
});

test("a press meant for the Save of a dialog that has just closed discards nothing", async () => {
  const draft = { isChanged: true, discard: vi.fn() } as unknown as RecordDraft<AdminEntity>;
  renderWithTexts(<SaveBar draft={draft} />);
  const user = userEvent.setup();
  // The first press only puts the question, so `discard` must still be untouched after it.
  await user.click(screen.getByRole("button", { name: "Discard changes" }));
  expect(draft.discard).not.toHaveBeenCalled();
  await user.click(screen.getByRole("button", { name: "Discard" }));
  expect(draft.discard).toHaveBeenCalledOnce();
});

test("the second half of a double click on Discard changes discards nothing", () => {
  followDoubleClicks();
  const draft = { isChanged: true, discard: vi.fn() } as unknown as RecordDraft<AdminEntity>;
  renderWithTexts(<SaveBar draft={draft} />);
  // The second button appears in answer to the first press. A `detail` of 1 and then 2 is how a
  // browser numbers the clicks of a double click.
  for (const [index, name] of ["Discard changes", "Discard"].entries()) {
    const button = screen.getByRole("button", { name });
    fireEvent.pointerDown(button);
    fireEvent.click(button, { detail: index + 1 });
  }
  expect(draft.discard).not.toHaveBeenCalled();
});

test("whoever doesn't see the save bar go hears that all is saved, and nothing after a discard", () => {
  const statusIn = (state: object) => <SavedStatus draft={state as RecordDraft<AdminEntity>} />;
  const idle = { isChanged: false, isSaving: false };
  const { rerender } = renderWithTexts(statusIn(idle));
  // A save that fails, another that succeeds, and then a change that is discarded. Only the fifth
  // state follows a save and is idle, so only there "Saved" is heard. The last one is just as
  // idle, but comes from a change that was never sent.
  const heard = [
    { isChanged: true, isSaving: false },
    { isChanged: true, isSaving: true },
    { isChanged: true, isSaving: false, failure: new Error() },
    { isChanged: true, isSaving: true },
    idle,
    { isChanged: true, isSaving: false },
    idle,
  ].map((state) => {
    // Drawing into the same place keeps the component's state, which has to remember that a save
    // was under way.
    rerender(statusIn(state));
    return screen.getByRole("status").textContent;
  });
  expect(heard).toEqual(["", "", "", "", "Saved", "", ""]);
});
