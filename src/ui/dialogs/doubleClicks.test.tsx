import { Dialog, Menu, MenuItem, MobileStepper } from "@mui/material";
import { createEvent, fireEvent, render, screen, waitForElementToBeRemoved } from "@testing-library/react";
import { type MouseEvent, type ReactNode, useState } from "react";
import { beforeAll, beforeEach, expect, test, vi } from "vitest";
import { renderWithTexts } from "../../locales/renderWithTexts";
import FloatingDial from "../menus/FloatingDial";
import MenuRow from "../menus/MenuRow";
import { followDoubleClicks } from "./doubleClicks";

beforeAll(followDoubleClicks);

const nextPicture = () => new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve)));

/** Until people see what the latest press did, also where something slides in. */
async function seen() {
  for (let picture = 1; picture <= 3; picture++) await nextPicture();
}

beforeEach(seen);

/** Later than any picture that a test waits for. */
let timeStamp = 1e9;

function touchAt(target: Element, pointerType: string, value: number) {
  const event = createEvent.pointerDown(target, { pointerType });
  fireEvent(target, Object.defineProperty(event, "timeStamp", { value }));
}

function touch(target: Element, pointerType: string, isSoon: boolean) {
  timeStamp += isSoon ? 150 : 1000;
  touchAt(target, pointerType, timeStamp);
}

/** Not all browsers count the clicks of a finger, and some begin again after three. */
const pressWith = (pointerType: string, most: number) => (target: Element, count: number) => {
  const detail = ((count - 1) % most) + 1;
  touch(target, pointerType, count > 1);
  fireEvent.mouseDown(target, { detail });
  fireEvent.click(target, { detail });
};

/** One tap a second ago, whose picture has come since. */
async function tapBefore(target: Element) {
  // The taps of other tests are over.
  touchAt(target, "mouse", 0);
  touchAt(target, "touch", performance.now() - 1000);
  fireEvent.click(target, { detail: 1 });
  await seen();
}

/** One of several quick presses at one place. */
const pressBy = {
  mouse: pressWith("mouse", 9),
  finger: pressWith("touch", 1),
  countedFinger: pressWith("touch", 3),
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

test("a second tap chooses nothing in a menu that an old phone hasn't shown yet", async () => {
  const choose = vi.fn();
  render(<Chooser choose={choose} />);
  pressBy.finger(screen.getByText("More"), 1);
  const item = screen.getByText("Delete");
  pressBy.finger(item, 1);
  expect(choose).not.toHaveBeenCalled();
  await seen();
  pressBy.finger(item, 1);
  expect(choose).toHaveBeenCalledOnce();
});

test("a second tap chooses nothing in a menu that has only begun to slide in", async () => {
  const choose = vi.fn();
  render(<Chooser choose={choose} />);
  const more = screen.getByText("More");
  touchAt(more, "mouse", 0);
  touchAt(more, "touch", performance.now() - 1000);
  fireEvent.click(more, { detail: 1 });
  await nextPicture();
  const item = screen.getByText("Delete");
  touchAt(item, "touch", performance.now() + 300);
  fireEvent.click(item, { detail: 1 });
  expect(choose).not.toHaveBeenCalled();
});

test.each([
  { after: 50, chosen: 0 },
  { after: 300, chosen: 1 },
])(
  "a second tap $after ms after an old phone has shown the menu chooses $chosen",
  async ({ after, chosen }) => {
    const choose = vi.fn();
    render(<Chooser choose={choose} />);
    const more = screen.getByText("More");
    await tapBefore(more);
    const item = screen.getByText("Delete");
    touchAt(item, "touch", performance.now() + after);
    fireEvent.click(item, { detail: 1 });
    expect(choose).toHaveBeenCalledTimes(chosen);
  },
);

test.each([
  { when: "before it", isDown: true },
  { when: "before anybody can have seen it", isDown: false },
])("a second tap $when chooses nothing in a menu that opens late", async ({ isDown }) => {
  const choose = vi.fn();
  const menu = (isOpen: boolean) => (
    <>
      <button type="button">More</button>
      <Menu open={isOpen} anchorEl={document.body}>
        <MenuItem onClick={choose}>Delete</MenuItem>
      </Menu>
    </>
  );
  const { rerender } = render(menu(false));
  const more = screen.getByText("More");
  await tapBefore(more);
  const later = performance.now() + 400;
  if (isDown) touchAt(more, "touch", later);
  rerender(menu(true));
  await Promise.resolve();
  const item = screen.getByText("Delete");
  if (!isDown) touchAt(item, "touch", later);
  fireEvent.click(item, { detail: 1 });
  expect(choose).not.toHaveBeenCalled();
  await seen();
  touchAt(item, "touch", later + 1000);
  fireEvent.click(item, { detail: 1 });
  expect(choose).toHaveBeenCalledOnce();
});

/** Another screen takes the place of this one, with its button. */
async function leadHome(show: (screen: ReactNode) => void, goHome: () => void): Promise<HTMLElement> {
  show(
    <button key="home" type="button" onClick={goHome}>
      Home
    </button>,
  );
  await Promise.resolve();
  return screen.getByText("Home");
}

test.each([
  { when: "before it", isDown: true },
  { when: "before anybody can have seen it", isDown: false },
])("taps $when press nothing on a screen that comes late", async ({ isDown }) => {
  const goHome = vi.fn();
  const { rerender } = render(<button type="button">Back</button>);
  const back = screen.getByText("Back");
  await tapBefore(back);
  // The address changes first.
  history.pushState(null, "", `?${isDown}`);
  const later = performance.now() + 400;
  if (isDown) touchAt(back, "touch", later);
  const button = await leadHome(rerender, goHome);
  if (!isDown) touchAt(button, "touch", later);
  fireEvent.click(button, { detail: 1 });
  touchAt(button, "touch", later + 500);
  fireEvent.click(button, { detail: 1 });
  expect(goHome).not.toHaveBeenCalled();
  await seen();
  touchAt(button, "touch", later + 1000);
  fireEvent.click(button, { detail: 1 });
  expect(goHome).toHaveBeenCalledOnce();
});

test.each([
  { after: 300, pressed: 0 },
  { after: 500, pressed: 1 },
])(
  "a second tap $after ms after a dialog has begun to slide over the screen presses $pressed",
  async ({ after, pressed }) => {
    const dismiss = vi.fn();
    const screenWith = (isOpen: boolean) => (
      <>
        <button type="button">Entry</button>
        <Dialog open={isOpen} fullScreen>
          <button type="button" onClick={dismiss}>
            Not now
          </button>
        </Dialog>
      </>
    );
    const { rerender } = render(screenWith(false));
    await tapBefore(screen.getByText("Entry"));
    rerender(screenWith(true));
    await seen();
    const button = screen.getByText("Not now");
    touchAt(button, "touch", performance.now() + after);
    fireEvent.click(button, { detail: 1 });
    expect(dismiss).toHaveBeenCalledTimes(pressed);
  },
);

test("a phone that answers at once takes a tap on what lies below the dialog that the last one closed", async () => {
  const leave = vi.fn();
  const screenWith = (isOpen: boolean) => (
    <>
      <button type="button" onClick={leave}>
        Back
      </button>
      <Dialog open={isOpen} transitionDuration={150}>
        <button type="button">Close</button>
      </Dialog>
    </>
  );
  const { rerender } = render(screenWith(true));
  const close = screen.getByText("Close");
  // The taps of other tests are over.
  touchAt(close, "mouse", 0);
  touchAt(close, "touch", performance.now());
  fireEvent.click(close, { detail: 1 });
  rerender(screenWith(false));
  await waitForElementToBeRemoved(close);
  const back = screen.getByText("Back");
  touchAt(back, "touch", performance.now() + 230);
  fireEvent.click(back, { detail: 1 });
  expect(leave).toHaveBeenCalledOnce();
});

test("a second tap presses nothing on the screen to which a menu has led, though the menu stays in the page", async () => {
  const open = vi.fn();
  const screenWith = (isMenuOpen: boolean) => (
    <>
      <div className={isMenuOpen ? "" : "MuiModal-hidden"}>
        <button type="button">Inbox</button>
      </div>
      <button type="button" onClick={open}>
        Entry
      </button>
    </>
  );
  const { rerender } = render(screenWith(true));
  await tapBefore(screen.getByText("Inbox"));
  rerender(screenWith(false));
  const entry = screen.getByText("Entry");
  touchAt(entry, "touch", performance.now() + 100);
  fireEvent.click(entry, { detail: 1 });
  expect(open).not.toHaveBeenCalled();
});

test("a tap right after a swipe chooses", async () => {
  const choose = vi.fn();
  render(<Chooser choose={choose} />);
  pressBy.finger(screen.getByText("More"), 1);
  await seen();
  const item = screen.getByText("Delete");
  touch(item, "touch", false);
  pressBy.finger(item, 2);
  expect(choose).toHaveBeenCalledOnce();
});

test.each([
  { by: "mouse", passed: 5 },
  { by: "finger", passed: 5 },
  { by: "countedFinger", passed: 5 },
  { by: "key", passed: 6 },
] as const)("six quick presses of a $by lead $passed steps on", ({ by, passed }) => {
  const next = vi.fn();
  const button = (
    <button type="button" onClick={next}>
      Next
    </button>
  );
  render(<MobileStepper steps={5} nextButton={button} backButton={null} />);
  for (const count of [1, 2, 3, 4, 5, 6]) pressBy[by](screen.getByText("Next"), count);
  expect(next).toHaveBeenCalledTimes(passed);
});

function Rows() {
  const [rows, setRows] = useState(["a", "b", "c", "d", "e"]);
  return rows.map((row) => (
    <button key={row} type="button" onClick={() => setRows((all) => all.filter((each) => each !== row))}>
      Remove
    </button>
  ));
}

test.each(["mouse", "finger", "countedFinger"] as const)(
  "a double click of a %s removes one row, and whoever goes on removes one with each press",
  (by) => {
    render(<Rows />);
    const left = [1, 2, 3, 4, 5].map((count) => {
      pressBy[by](screen.getAllByText("Remove")[0]!, count);
      return screen.getAllByText("Remove").length;
    });
    expect(left).toEqual([4, 4, 3, 2, 1]);
  },
);

function Choice() {
  const [isChosen, setChosen] = useState(false);
  return <MenuRow text="Meal" isCurrent={isChosen} onClick={() => setChosen(!isChosen)} />;
}

test("a double click leaves chosen what another press takes back", () => {
  render(<Choice />);
  const row = screen.getByRole("button", { name: "Meal" });
  const states = [1, 2, 3].map((count) => {
    pressBy.mouse(row, count);
    return row.getAttribute("aria-current");
  });
  expect(states).toEqual(["true", "true", null]);
});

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

function Shortcuts() {
  const [isOpen, setOpen] = useState(false);
  return <FloatingDial open={isOpen} toggle={setOpen} actions={[{ key: 1, title: "Post", onClick() {} }]} />;
}

test("a second tap leaves open what an old phone takes a second to show around the round button", () => {
  renderWithTexts(<Shortcuts />);
  const button = screen.getByRole("button", { name: "New" });
  pressBy.finger(button, 1);
  const now = vi.spyOn(Date, "now").mockReturnValue(Date.now() + 1000);
  pressBy.finger(button, 1);
  now.mockRestore();
  expect(button.getAttribute("aria-expanded")).toBe("true");
});

function finger(type: "pointerdown" | "click", target: Element, id: number) {
  const tap = { bubbles: true, pointerType: "touch", pointerId: id + 1, detail: 1 };
  fireEvent(target, new PointerEvent(type, tap));
}

test("a double tap opens the shortcuts also where a busy phone tells of both touches before their clicks", () => {
  renderWithTexts(<Shortcuts />);
  const button = screen.getByRole("button", { name: "New" });
  touchAt(button, "mouse", 0);
  for (const id of [1, 2]) finger("pointerdown", button, id);
  for (const id of [1, 2]) finger("click", button, id);
  expect(button.getAttribute("aria-expanded")).toBe("true");
});

test("three taps press nothing on the next screen where a busy phone tells of each touch before the last click", async () => {
  const goHome = vi.fn();
  const { rerender } = render(<button type="button">Back</button>);
  const back = screen.getByText("Back");
  touchAt(back, "mouse", 0);
  for (const id of [1, 2]) finger("pointerdown", back, id);
  finger("click", back, 1);
  history.pushState(null, "", "?left");
  const button = await leadHome(rerender, goHome);
  finger("pointerdown", button, 3);
  for (const id of [2, 3]) finger("click", button, id);
  expect(goHome).not.toHaveBeenCalled();
});
