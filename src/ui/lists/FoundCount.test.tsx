import { act, screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { renderWithTexts } from "../../locales/renderWithTexts";
import FoundCount, { type Found } from "./FoundCount";

test("a search says what it has found once its answer is there, and says it once", () => {
  vi.useFakeTimers();
  const { rerender } = renderWithTexts(<FoundCount />);
  const region = screen.getByRole("status");
  const hear = (text: string, found: Found | undefined, seconds: number) => {
    rerender(<FoundCount text={text} found={found} />);
    act(() => vi.advanceTimersByTime(seconds * 1000));
    return region.textContent?.trim();
  };
  expect(hear("ann", undefined, 5)).toBe("");
  expect(hear("ann", 3, 2)).toBe("3 found");
  // The same is asked again.
  expect(hear("ann", undefined, 5)).toBe("3 found");
  // Until somebody pauses, the list shows what was found before.
  expect(hear("anna", 3, 0.5)).toBe("");
  expect(hear("anna", undefined, 5)).toBe("");
  expect(hear("anna", "10+", 2)).toBe("10+ found");
  expect(hear("an", "too short", 2)).toContain("Type a little more");
  vi.useRealTimers();
});
