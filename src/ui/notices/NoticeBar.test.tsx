import { Dialog } from "@mui/material";
import { act, fireEvent, screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { renderWithTexts } from "../../locales/renderWithTexts";
import NoticeBar from "./NoticeBar";
import { notices } from "./notices";

test("what a notice offers can be reached over an open dialog, and after it", async () => {
  const screenWith = (isOpen: boolean) => (
    <>
      <NoticeBar />
      <Dialog open={isOpen} transitionDuration={0}>
        <button type="button">Save</button>
      </Dialog>
    </>
  );
  const { rerender } = renderWithTexts(screenWith(true));
  const actions = [{ id: "general.close", defaultMessage: "Close", act: vi.fn() }];
  act(() => notices.show({ text: "Not sent", unsent: { id: "n1", actions } }));
  const close = await screen.findByRole("button", { name: "Close" });
  act(() => close.focus());
  expect(document.activeElement).toBe(close);
  rerender(screenWith(false));
  await vi.waitFor(() => expect(screen.queryByRole("dialog")).toBeNull());
  (await screen.findByRole("button", { name: "Close" })).click();
  expect(actions[0]!.act).toHaveBeenCalledOnce();
});

test("a touch closes what is only said, and leaves what waits for a choice", async () => {
  renderWithTexts(<NoticeBar />);
  const actions = [{ id: "general.close", defaultMessage: "Close", act: vi.fn() }];
  act(() => notices.show({ text: "Not stored", unsent: { id: "n1", actions } }));
  act(() => notices.show({ text: "Not sent yet" }));
  fireEvent.touchEnd(screen.getByText("Not sent yet"));
  fireEvent.touchEnd(await screen.findByText("Not stored"));
  expect(notices.state?.text).toBe("Not stored");
  act(() => notices.clear());
});

test("a notice goes after its time, also while dialogs open and close", async () => {
  vi.useFakeTimers();
  const screenWith = (isOpen: boolean) => (
    <>
      <NoticeBar />
      <Dialog open={isOpen} transitionDuration={0}>
        <p>A post</p>
      </Dialog>
    </>
  );
  const { rerender } = renderWithTexts(screenWith(false));
  act(() => notices.show({ text: "Copied" }));
  for (const isOpen of [true, false, true, false]) {
    rerender(screenWith(isOpen));
    await act(() => vi.advanceTimersByTimeAsync(2000));
  }
  expect(screen.queryByText("Copied")).toBeNull();
  vi.useRealTimers();
});
