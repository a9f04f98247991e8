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

function Rows() {
  const [rows, setRows] = useState(["a", "b", "c"]);
  return rows.map((row) => (
    <button key={row} type="button" onClick={() => setRows((all) => all.filter((each) => each !== row))}>
      Remove
    </button>
  ));
}

test.each(["mouse", "finger"] as const)(
  "a double click of a %s removes one row, and whoever goes on removes the next",
  (by) => {
    render(<Rows />);
    const left = [1, 2, 3].map((count) => {
      pressBy[by](screen.getAllByText("Remove")[0]!, count);
      return screen.getAllByText("Remove").length;
    });
    expect(left).toEqual([2, 2, 1]);
  },
);

function Sound() {
  const [isOn, setOn] = useState(true);
  const name = isOn ? "On" : "Off";
  return (
    <button type="button" onClick={() => setOn(!isOn)}>
      <span key={name} role="img" aria-label={name} />
    </button>
  );
}

test("a button that only changes its picture takes both presses", () => {
  render(<Sound />);
  for (const [count, name] of ["On", "Off"].entries()) pressBy.mouse(screen.getByLabelText(name), count + 1);
  expect(screen.getByLabelText("On")).toBeTruthy();
});
