import { fireEvent, screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { renderWithTexts } from "../../../locales/renderWithTexts";
import TimeField from "./TimeField";

test("a time counts once the field is left, and half a one not at all", () => {
  const onPick = vi.fn();
  renderWithTexts(<TimeField label="Start" value={1440} onPick={onPick} />);
  const input = screen.getByLabelText<HTMLInputElement>("Start");
  expect(input.value).toBe("00:00");
  fireEvent.change(input, { target: { value: "02:30" } });
  expect(onPick).not.toHaveBeenCalled();
  fireEvent.blur(input);
  expect(onPick).toHaveBeenLastCalledWith(150);

  // Browsers give no value for a time that lacks its minutes.
  fireEvent.change(input, { target: { value: "" } });
  Object.defineProperty(input, "validity", { value: { badInput: true } });
  fireEvent.blur(input);
  expect(onPick).toHaveBeenCalledOnce();
  expect(screen.getByText("Please enter a valid time")).toBeTruthy();
});

test("an end that somebody clicks into has the focus before its new start can move it", async () => {
  vi.stubGlobal("matchMedia", () => ({ matches: true }));
  const onPick = vi.fn(() => document.activeElement);
  renderWithTexts(
    <>
      <TimeField label="Start" value={60} onPick={onPick} />
      <TimeField label="End" value={90} onPick={() => {}} />
    </>,
  );
  const [start, end] = [screen.getByLabelText("Start"), screen.getByLabelText("End")];
  start.focus();
  fireEvent.change(start, { target: { value: "02:30" } });
  end.focus();
  await vi.waitFor(() => expect(onPick).toHaveReturnedWith(end));
  vi.unstubAllGlobals();
});
