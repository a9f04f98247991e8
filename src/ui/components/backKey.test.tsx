/*
 * Checks `followBackKey` against real dialogs: each "backbutton" event may close just the topmost
 * one, and the listener has to go once none is in sight.
 */
import { Dialog } from "@mui/material";
import { act, render } from "@testing-library/react";
import { useState } from "react";
import { expect, test, vi } from "vitest";
import { followBackKey } from "./backKey";

/**
 * `open` counts the dialogs: 2 shows both, 1 the lower, 0 none. `keepMounted` leaves the lower one
 * in the document when closed, so hiding has to count as closing.
 */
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
  const { queryAllByRole } = render(<TwoDialogs />);
  // The role query skips what is hidden from assistive technology, so the lower dialog is missing
  // while the upper one covers it.
  const shown = () => queryAllByRole("dialog").map(({ textContent }) => textContent);
  const press = () => act(async () => void document.dispatchEvent(new Event("backbutton")));
  // Mutation observers report later, so each state is awaited before the next press.
  await vi.waitFor(() => expect(shown()).toEqual(["Above"]));
  await press();
  await vi.waitFor(() => expect(shown()).toEqual(["Below"]));
  await press();
  await vi.waitFor(() => expect(shown()).toEqual([]));
  await vi.waitFor(() => expect(release).toHaveBeenCalledWith("backbutton", expect.anything()));
});
