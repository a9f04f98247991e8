import { Menu, MenuItem, MobileStepper } from "@mui/material";
import { createEvent, fireEvent, render, screen } from "@testing-library/react";
import { type MouseEvent, useState } from "react";
import { beforeAll, expect, test, vi } from "vitest";
import { followDoubleClicks } from "./doubleClicks";

beforeAll(followDoubleClicks);

let timeStamp = 0;

function touch(target: Element, pointerType: string, isSoon: boolean) {
  timeStamp += isSoon ? 150 : 1000;
  const event = createEvent.pointerDown(target, { pointerType });
  fireEvent(target, Object.defineProperty(event, "timeStamp", { value: timeStamp }));
}

/** Only of a mouse do all browsers count the clicks. */
const pressWith = (pointerType: string) => (target: Element, count: number) => {
  const detail = pointerType === "mouse" ? count : 1;
  touch(target, pointerType, count > 1);
  fireEvent.mouseDown(target, { detail });
  fireEvent.click(target, { detail });
};

/** One of several quick presses at one place. */
const pressBy = {
  mouse: pressWith("mouse"),
  finger: pressWith("touch"),
  key: (target: Element) => fireEvent.click(target, { detail: 0 }),
};

type ChooserProps = { choose: () => void; on?: "onClick" | "onMouseDown" };

function Chooser({ choose, on = "onClick" }: ChooserProps) {
  const [anchor, setAnchor] = useState<Element | null>(null);
  const opener = { [on]: ({ currentTarget }: MouseEvent) => setAnchor(currentTarget) };
  return (
    <>
      <button type="button" {...opener}>
        More
      </button>
      <Menu keepMounted open={Boolean(anchor)} anchorEl={anchor} onClose={() => setAnchor(null)}>
        <MenuItem onClick={choose}>Delete</MenuItem>
      </Menu>
    </>
  );
}

test.each([
  { by: "mouse", on: "onClick" },
  { by: "finger", on: "onClick" },
  // As the lists of choices do.
  { by: "mouse", on: "onMouseDown" },
  { by: "finger", on: "onMouseDown" },
] as const)("a double click of a $by chooses nothing in the menu that opens $on", ({ by, on }) => {
  const choose = vi.fn();
  render(<Chooser choose={choose} on={on} />);
  const item = screen.getByText("Delete");
  pressBy[by](screen.getByText("More"), 1);
  pressBy[by](item, 2);
  expect(choose).not.toHaveBeenCalled();
  // Whoever goes on pressing means it.
  pressBy[by](item, 3);
  expect(choose).toHaveBeenCalledOnce();
});

test("a tap right after a swipe chooses", () => {
  const choose = vi.fn();
  render(<Chooser choose={choose} />);
  pressBy.finger(screen.getByText("More"), 1);
  const item = screen.getByText("Delete");
  touch(item, "touch", false);
  pressBy.finger(item, 2);
  expect(choose).toHaveBeenCalledOnce();
});

test.each([
  { by: "mouse", passed: 2 },
  { by: "finger", passed: 2 },
  { by: "key", passed: 3 },
] as const)("three quick presses of a $by lead $passed steps on", ({ by, passed }) => {
  const next = vi.fn();
  const button = (
    <button type="button" onClick={next}>
      Next
    </button>
  );
  render(<MobileStepper steps={5} nextButton={button} backButton={null} />);
  for (const count of [1, 2, 3]) pressBy[by](screen.getByText("Next"), count);
  expect(next).toHaveBeenCalledTimes(passed);
});
