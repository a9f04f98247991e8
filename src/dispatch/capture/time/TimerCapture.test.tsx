import { act } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { renderWithTexts } from "../../../locales/renderWithTexts";
import type { CaptureControlProps } from "../CaptureControlProps";
import TimerCapture from "./TimerCapture";

test("a watch that began by itself has measured half a minute, and nothing yet after a moment", () => {
  vi.useFakeTimers();
  const [onChange, onStart] = [vi.fn(), vi.fn()];
  const component = { $api: "it", title: "Plank", $capture: { as: "timer" } };
  renderWithTexts(<TimerCapture {...({ component, onChange, onStart } as unknown as CaptureControlProps)} />);
  const wait = (ms: number) => act(() => void vi.advanceTimersByTime(ms));
  wait(5000);
  expect(onStart).toHaveBeenLastCalledWith(5);
  expect(onChange).not.toHaveBeenCalled();
  wait(25_000);
  expect(onChange).toHaveBeenLastCalledWith(30);
  vi.useRealTimers();
});
