import userEvent from "@testing-library/user-event";
import { useState } from "react";
import { expect, test, vi } from "vitest";
import { renderWithTexts } from "../../locales/renderWithTexts";
import EditorHeader from "../layout/EditorHeader";
import ResponsiveDialog from "./ResponsiveDialog";

test("a click beside a dialog closes it unless something was typed there since it opened", async () => {
  const close = vi.fn();
  const dialog = (open: boolean) => (
    <ResponsiveDialog open={open} close={close}>
      <input />
    </ResponsiveDialog>
  );
  const { findByRole, rerender } = renderWithTexts(dialog(true));
  const pressBeside = () => userEvent.click(document.querySelector(".MuiDialog-container")!);
  await userEvent.type(await findByRole("textbox"), "Plan");
  await pressBeside();
  expect(close).not.toHaveBeenCalled();
  rerender(dialog(false));
  rerender(dialog(true));
  await pressBeside();
  expect(close).toHaveBeenCalledOnce();
});

test("Tab leads into a dialog that has just opened", async () => {
  const { findByRole } = renderWithTexts(<ResponsiveDialog open close={() => {}} />);
  const close = await findByRole("button", { name: "Close" });
  await userEvent.tab();
  expect(document.activeElement).toBe(close);
});

test("a dialog that brings its own header is called by the title there", async () => {
  const header = <EditorHeader title={<b>Members</b>} />;
  const { findByRole } = renderWithTexts(<ResponsiveDialog open header={header} />);
  expect(await findByRole("dialog", { name: "Members" })).toBeTruthy();
});

function Page() {
  const [isOpen, setOpen] = useState(false);
  return (
    <>
      <button type="button" onClick={() => setOpen(true)}>
        Open
      </button>
      <ResponsiveDialog open={isOpen} header={<EditorHeader confirm close={() => setOpen(false)} />} />
    </>
  );
}

test("who leaves a dialog that asked first is back at what opened it", async () => {
  const { findByRole, queryByRole } = renderWithTexts(<Page />);
  const press = async (name: string) => userEvent.click(await findByRole("button", { name }));
  await press("Open");
  await press("Close");
  await press("Close");
  await vi.waitFor(() => expect(queryByRole("dialog")).toBeNull());
  expect(document.activeElement).toBe(await findByRole("button", { name: "Open" }));
});
