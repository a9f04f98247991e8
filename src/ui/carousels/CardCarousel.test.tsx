/*
 * Drives a rendered CardCarousel with key presses, mouse drags and clicks, then checks what its
 * callbacks receive and which cards or buttons are on screen. The drags begin on the row and go on
 * over the document, the same path a real mouse takes through the row's mouse handling. No test
 * waits between events, so a click sent after a drag still meets the press point that the drag
 * left behind.
 */
import { fireEvent, render, screen } from "@testing-library/react";
import { beforeEach, expect, test, vi } from "vitest";
import CardCarousel from "./CardCarousel";

// Movements end at once, as on a device that asks for less motion.
beforeEach(() => {
  vi.stubGlobal("matchMedia", () => ({ matches: true }));
});

const row = () => screen.getByRole("group");
/**
 * Half the way comes first, then all of it. A step past 5 px makes the row take this for a drag; a
 * distance of 4 stays below that.
 */
const swipe = (distance: number) => {
  fireEvent.mouseDown(row(), { clientX: 500, clientY: 10 });
  fireEvent.mouseMove(document, { clientX: 500 + distance / 2, clientY: 10 });
  fireEvent.mouseMove(document, { clientX: 500 + distance, clientY: 10 });
  fireEvent.mouseUp(document, { clientX: 500 + distance, clientY: 10 });
};

test("an endless row counts on in both directions, however it is swiped", () => {
  const positions: number[] = [];
  const shown: string[] = [];
  render(
    <CardCarousel
      infinite
      count={3}
      width={100}
      onSelect={(card, page) => positions.push(card + page)}
      renderCard={(index, _card, cursor, _state, page) => {
        // The sum of index and cursor is a card's distance from the middle, so only the middle
        // card is noted. At the start cursor and page are both -1, hence card 1 shows day 1 - 1 =
        // 0.
        if (index + cursor === 0) shown.push(`day ${index + page}`);
        return `day ${index + page}`;
      }}
    />,
  );
  expect(shown.at(-1)).toBe("day 0");
  for (let step = 0; step < 5; step++) fireEvent.keyDown(row(), { key: "ArrowRight" });
  // The first press rests on card 2 while the page is -1. The middle page becomes 2 - 1 - 1 = 0
  // and onSelect gets card 1 with page 0, which sums to 1.
  expect(positions).toEqual([1, 2, 3, 4, 5]);
  expect(shown.at(-1)).toBe("day 5");
  for (let step = 0; step < 7; step++) fireEvent.keyDown(row(), { key: "ArrowLeft" });
  expect(positions.at(-1)).toBe(-2);
  expect(shown.at(-1)).toBe("day -2");
});

test("a drag is no click on the card under it; a small one is", () => {
  const press = vi.fn();
  render(
    <CardCarousel
      count={4}
      width={100}
      renderCard={(index) => (
        <button type="button" onClick={press}>
          {index}
        </button>
      )}
    />,
  );
  const clickAt = (clientX: number) => fireEvent.click(screen.getByText("0"), { clientX, clientY: 10 });
  // The click at 440 lies 60 px from the press at 500, over the tolerance of 5, and is swallowed.
  // After the swipe of 4 it lies 4 px away and gets through.
  swipe(-60);
  clickAt(440);
  expect(press).not.toHaveBeenCalled();
  swipe(4);
  clickAt(504);
  expect(press).toHaveBeenCalledTimes(1);
});

test("whoever goes by ear has a way to the next card and back where one alone is in sight", () => {
  const select = vi.fn();
  render(
    <CardCarousel
      count={4}
      width={window.innerWidth * 0.75}
      renderCard={(index) => index}
      onSelect={select}
    />,
  );
  // Half a window holds 0.5 / 0.75 of a card, about 0.67, so a neighbour at distance 1 is out of
  // sight and gets a button. Before the first card lies only a repeated one, which gets none.
  expect(screen.queryByRole("button", { name: "Previous" })).toBeNull();
  for (const name of ["Next", "Next", "Previous"]) fireEvent.click(screen.getByRole("button", { name }));
  expect(select.mock.calls.map(([card]) => card)).toEqual([1, 2, 1]);
});

test("a button on a card can press what lies behind it, as the one for a photo does", () => {
  render(
    <CardCarousel
      count={1}
      width={100}
      renderCard={() => (
        <>
          <button type="button" onClick={() => screen.getByRole("checkbox").click()}>
            Photo
          </button>
          <input type="checkbox" />
        </>
      )}
    />,
  );
  // Leaves a press point at 500 without a drag. The checkbox's own click carries no place, and
  // would count as far from that point if the first click had not cleared it.
  swipe(0);
  fireEvent.click(screen.getByText("Photo"), { clientX: 500, clientY: 10 });
  expect(screen.getByRole("checkbox")).toHaveProperty("checked", true);
});
