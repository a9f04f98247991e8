import { Autocomplete, Dialog, TextField } from "@mui/material";
import { act } from "@testing-library/react";
import { lazy, Suspense, useState } from "react";
import { expect, test, vi } from "vitest";
import { Platform } from "../../core/support/platform/Platform";
import { renderWithTexts } from "../../locales/renderWithTexts";
import BackCloseButton from "../buttons/BackCloseButton";
import EditorHeader from "../layout/EditorHeader";
import { retriable } from "../loading/retriable";
import FloatingDial from "../menus/FloatingDial";
import { followBackKey } from "./backKey";
import ResponsiveDialog from "./ResponsiveDialog";

const press = () =>
  act(async () => {
    // What was drawn just now is followed a moment later.
    await Promise.resolve();
    document.dispatchEvent(new Event("backbutton"));
  });

function TwoDialogs() {
  const [open, setOpen] = useState(2);
  const close = () => setOpen(open - 1);
  return (
    <>
      <Dialog keepMounted open={open > 0} onClose={close} transitionDuration={0}>
        Below
      </Dialog>
      <Dialog open={open > 1} onClose={close} transitionDuration={0}>
        Above
      </Dialog>
    </>
  );
}

test("the back key closes one dialog after the other, and belongs to the shell again then", async () => {
  const release = vi.spyOn(document, "removeEventListener");
  followBackKey();
  const { queryAllByRole } = renderWithTexts(<TwoDialogs />);
  const shown = () => queryAllByRole("dialog").map(({ textContent }) => textContent);
  await vi.waitFor(() => expect(shown()).toEqual(["Above"]));
  await press();
  await vi.waitFor(() => expect(shown()).toEqual(["Below"]));
  await press();
  await vi.waitFor(() => expect(shown()).toEqual([]));
  await vi.waitFor(() => expect(release).toHaveBeenCalledWith("backbutton", expect.anything()));
});

test("the back key asks before it leaves unsaved work, and then goes back to it", async () => {
  followBackKey();
  const close = vi.fn();
  const { findByText, queryByText } = renderWithTexts(
    <Dialog open>
      <EditorHeader confirm close={close} />
    </Dialog>,
  );
  await press();
  await findByText("Keep editing");
  await press();
  await vi.waitFor(() => expect(queryByText("Keep editing")).toBeNull());
  expect(close).not.toHaveBeenCalled();
});

test("the back key leaves a form at once in which nobody did anything", async () => {
  vi.spyOn(Platform, "isMobile", "get").mockReturnValue(true);
  followBackKey();
  const close = vi.fn();
  const { findByText } = renderWithTexts(
    <ResponsiveDialog open confirm close={close}>
      <button type="button">Yes</button>
    </ResponsiveDialog>,
  );
  await press();
  expect(close).toHaveBeenCalledOnce();
  const answer = await findByText("Yes");
  answer.focus();
  answer.click();
  await press();
  const stay = await findByText("Keep editing");
  expect(close).toHaveBeenCalledOnce();
  stay.click();
  expect(document.activeElement).toBe(answer);
});

test("the back key closes the panel in a dialog before the dialog", async () => {
  followBackKey();
  const [back, close] = [vi.fn(), vi.fn()];
  const dialog = (isPanelOpen: boolean) => (
    <Dialog open onClose={close}>
      <BackCloseButton onBack={isPanelOpen ? back : undefined} />
    </Dialog>
  );
  const { rerender } = renderWithTexts(dialog(true));
  await press();
  expect([back, close].map(({ mock }) => mock.calls.length)).toEqual([1, 0]);
  rerender(dialog(false));
  await press();
  expect([back, close].map(({ mock }) => mock.calls.length)).toEqual([1, 1]);
});

test("the back key closes the choices of a field before the dialog or the screen in which it stands", async () => {
  followBackKey();
  const close = vi.fn();
  const field = (
    <Autocomplete
      openOnFocus
      options={["Running"]}
      renderInput={(props) => <TextField {...props} autoFocus />}
    />
  );
  const dialog = (
    <Dialog open onClose={close}>
      {field}
    </Dialog>
  );
  for (const place of [field, dialog]) {
    const { findByRole, queryByRole, unmount } = renderWithTexts(place);
    await findByRole("listbox");
    await press();
    await vi.waitFor(() => expect(queryByRole("listbox")).toBeNull());
    expect(close).not.toHaveBeenCalled();
    await press();
    unmount();
  }
  expect(close).toHaveBeenCalledOnce();
});

test("the back key closes a dialog that couldn't be loaded", async () => {
  followBackKey();
  HTMLDialogElement.prototype.showModal = vi.fn();
  type Part = (props: { close: () => void }) => null;
  const Editor = lazy(retriable<Part>(() => Promise.reject(new Error("offline"))));
  const close = vi.fn();
  const { findByRole } = renderWithTexts(
    <Suspense>
      <Editor close={close} />
    </Suspense>,
  );
  await findByRole("alert", { hidden: true });
  await press();
  expect(close).toHaveBeenCalledOnce();
});

test("the back key closes the round button's menu, and is the shell's again then", async () => {
  const toggle = vi.fn();
  const dial = (open: boolean) => (
    <FloatingDial actions={[{ key: 1, title: "New post", onClick: () => {} }]} open={open} toggle={toggle} />
  );
  const { rerender } = renderWithTexts(dial(true));
  await press();
  expect(toggle).toHaveBeenCalledExactlyOnceWith(false);
  rerender(dial(false));
  await press();
  expect(toggle).toHaveBeenCalledOnce();
});
