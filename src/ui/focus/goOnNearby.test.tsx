/*
 * Clicks buttons that vanish or move with their own press, then checks which text has the focus
 * once the waits of goOnNearby are over. The table makes one press per case on a page of rows,
 * bare or in a dialog. The last test goes back through two layers by the back key. Timers are
 * faked, so the waits pass at once.
 */
import { Dialog } from "@mui/material";
import { fireEvent, render, screen } from "@testing-library/react";
import { useRef, useState } from "react";
import { expect, test, vi } from "vitest";
import { pressable } from "../buttons/pressable";
import { followBackKey, useBackKey } from "../dialogs/backKey";

/**
 * Buttons leave different gaps here: "Today" empties its div, "Seen" leaves a bare text, "Next"
 * was a first child, and a row has a sibling before it.
 */
function Page() {
  const [rows, setRows] = useState(["Walk", "Water", "Sleep"]);
  const [opened, setOpened] = useState<string>();
  const [isNew, setNew] = useState(true);
  return (
    <div>
      <h1>Entries</h1>
      <header>
        Week 2
        <div>
          {isNew && (
            <button type="button" onClick={() => setNew(false)}>
              Today
            </button>
          )}
        </div>
      </header>
      <p>
        A tip
        {isNew && (
          <button type="button" onClick={() => setNew(false)}>
            Seen
          </button>
        )}
      </p>
      <div>
        {isNew && (
          <button type="button" onClick={() => setNew(false)}>
            Next
          </button>
        )}
        <div {...pressable(() => setOpened("Tuesday"))}>
          Tuesday: <h2>Lighter</h2>
        </div>
      </div>
      {opened && <section>{opened}</section>}
      {!opened &&
        rows.map((row) => (
          <article key={row}>
            <h2>{row}</h2>
            <button type="button" onClick={() => setOpened(`About ${row}`)}>
              Open {row}
            </button>
            <button type="button" onClick={() => setRows(rows.filter((other) => other !== row))}>
              Delete {row}
            </button>
            <button type="button" onClick={() => setRows([...rows.filter((other) => other !== row), row])}>
              Put {row} last
            </button>
          </article>
        ))}
    </div>
  );
}

const PageInDialog = () => (
  <Dialog open>
    <Page />
  </Dialog>
);

// Without Water, the gap follows Walk, so the next row's heading, Sleep, is heard; behind Sleep no
// row follows, so it falls back to Water. "Put Walk last" keeps its button, which gets the focus
// back. A detail of 1 counts as a pointer's click, so nothing is followed.
test.each([
  { pressed: "Delete Water", Place: PageInDialog, heard: "Sleep" },
  { pressed: "Delete Water", heard: "Sleep" },
  { pressed: "Delete Sleep", heard: "Water" },
  { pressed: "Open Water", heard: "About Water" },
  { pressed: "Today", heard: "Week 2" },
  { pressed: "Seen", heard: "A tip" },
  { pressed: "Next", heard: "Tuesday: Lighter" },
  { pressed: "Put Walk last", heard: "Put Walk last" },
  { pressed: "Open Water", detail: 1, heard: undefined },
])(
  "after a press on “$pressed” with $detail clicks, people hear “$heard”",
  async ({ pressed, detail, Place = Page, heard }) => {
    vi.useFakeTimers();
    render(<Place />);
    const button = screen.getByRole("button", { name: pressed });
    // A dispatched click doesn't move the focus, so the button has to be given it before it can
    // lose it.
    button.focus();
    fireEvent.click(button, { detail });
    await vi.advanceTimersByTimeAsync(1000);
    const { activeElement } = document;
    // The body's text would be that of the whole page, so a focus there counts as nothing heard.
    expect(activeElement === document.body ? undefined : activeElement?.textContent).toBe(heard);
  },
);

function ScreenWithDay() {
  const [shown, setShown] = useState<"screen" | "day" | "task">("task");
  const day = useRef<HTMLDivElement>(null);
  useBackKey(shown === "task", day, () => setShown("day"));
  return (
    <>
      <main>
        <h1>My days</h1>
      </main>
      <Dialog open={shown !== "screen"} onClose={() => setShown("screen")}>
        <div ref={day}>{shown === "task" ? <button type="button">Walk</button> : <h2>Day 10</h2>}</div>
      </Dialog>
    </>
  );
}

test("who goes back by a phone's key from what nothing in sight has opened hears where that leads", async () => {
  vi.useFakeTimers();
  followBackKey();
  render(<ScreenWithDay />);
  screen.getByRole("button", { name: "Walk" }).focus();
  for (const heard of ["Day 10", "My days"]) {
    // Ten seconds outlast the 5000 ms for which a press is followed, so the back key itself has to
    // start the watch again.
    await vi.advanceTimersByTimeAsync(10_000);
    fireEvent(document, new Event("backbutton"));
    await vi.advanceTimersByTimeAsync(1000);
    expect(document.activeElement).toBe(screen.getByRole("heading", { name: heard }));
  }
});
