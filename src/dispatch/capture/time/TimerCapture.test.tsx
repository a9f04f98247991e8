import { act, fireEvent, screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { renderWithTexts } from "../../../locales/renderWithTexts";
import type { CaptureControlProps } from "../CaptureControlProps";
import TimerCapture from "./TimerCapture";

test.each([
  { seconds: 5, isStopped: false, isAnswer: false },
  { seconds: 5, isStopped: true, isAnswer: true },
  { seconds: 30, isStopped: false, isAnswer: true },
])("a watch that began by itself $seconds s ago, stopped: $isStopped, is an answer: $isAnswer", (watch) => {
  vi.useFakeTimers();
  const [onChange, onStart] = [vi.fn(), vi.fn()];
  const component = { $api: "it", title: "Plank", $capture: { as: "timer" } };
  renderWithTexts(<TimerCapture {...({ component, onChange, onStart } as unknown as CaptureControlProps)} />);
  act(() => void vi.advanceTimersByTime(watch.seconds * 1000));
  if (watch.isStopped) fireEvent.click(screen.getByRole("button", { name: "Pause timer" }));
  vi.useRealTimers();
  expect((watch.isAnswer ? onChange : onStart).mock.lastCall).toEqual([watch.seconds]);
  expect(onChange.mock.calls.length > 0).toBe(watch.isAnswer);
});
