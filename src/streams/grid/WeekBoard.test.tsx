/*
 * Steps through weeks at a fixed date, on a board without views, to see what a press on the week's
 * label does.
 */
import { fireEvent, screen } from "@testing-library/react";
import { BrowserRouter } from "react-router";
import { afterEach, expect, test, vi } from "vitest";
import { renderWithTexts } from "../../locales/renderWithTexts";
import WeekBoard from "./WeekBoard";

afterEach(() => void vi.useRealTimers());

test("the label of this week opens the calendar on any of its days, and that of another one leads back", async () => {
  // A Wednesday. Only Date is faked, so findByRole can wait on real timers.
  vi.useFakeTimers({ toFake: ["Date"], now: new Date("2024-03-06T10:00:00") });
  renderWithTexts(
    <BrowserRouter>
      <WeekBoard id="b1" views={[]} questionOf={() => ({ query: "" })} />
    </BrowserRouter>,
  );
  const press = (name: string) => fireEvent.click(screen.getByRole("button", { name }));
  press("Next");
  // Leads back to the current week instead of opening the calendar.
  press("Mar 11, 2024");
  press("Next");
  press("Previous");
  press("Mar 4, 2024");
  expect(await screen.findByRole("dialog")).toBeTruthy();
});
