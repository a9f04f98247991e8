/*
 * Checks on a single row how walkCells moves the focus and when it leaves the key to the browser.
 */
import { fireEvent, render, screen } from "@testing-library/react";
import { expect, test } from "vitest";
import { walkCells } from "./walkCells";

test("an arrow key leads past days with nothing to press, and scrolls where no other comes", () => {
  render(
    // biome-ignore lint/a11y/noStaticElementInteractions: as on the board
    <div onKeyDown={walkCells}>
      <div className="grid-row">
        <button type="button">Ada</button>
        <div>
          <button type="button" disabled>
            Sleep
          </button>
        </div>
        <div>
          <button type="button">Mood</button>
        </div>
      </div>
    </div>,
  );
  const mood = screen.getByText("Mood");
  // The middle cell has only a disabled button, so the search goes on to the third.
  fireEvent.keyDown(screen.getByText("Ada"), { key: "ArrowRight" });
  expect(document.activeElement).toBe(mood);
  // fireEvent answers true when nobody prevented the default; there is no fourth cell.
  const isScrolling = fireEvent.keyDown(mood, { key: "ArrowRight" });
  expect(isScrolling).toBe(true);
});
