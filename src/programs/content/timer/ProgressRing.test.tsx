/*
 * Checks that ProgressRing drops a quick second tap even when a new key has mounted another ring
 * in between.
 */
import { fireEvent, render, screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import ProgressRing from "./ProgressRing";

test("a double tap counts once, also when the first one brought another ring", () => {
  vi.useFakeTimers();
  const taps: string[] = [];
  const ring = (text: string) => (
    <ProgressRing
      key={text}
      position={0}
      color="#000"
      trail="#000"
      text={text}
      onTap={() => taps.push(text)}
    />
  );
  const { rerender } = render(ring("Set 1"));
  fireEvent.click(screen.getByRole("button"));
  rerender(ring("Rest"));
  vi.advanceTimersByTime(200);
  fireEvent.click(screen.getByRole("button"));
  expect(taps).toEqual(["Set 1"]);
  // Now 500 ms after the first tap. The dropped tap at 200 wasn't stored, or these 300 ms would
  // still fall below the limit of 350.
  vi.advanceTimersByTime(300);
  fireEvent.click(screen.getByRole("button"));
  expect(taps).toEqual(["Set 1", "Rest"]);
});
