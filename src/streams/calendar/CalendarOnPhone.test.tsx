import { act, screen } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { MemoryRouter } from "react-router";
import { beforeEach, expect, test, vi } from "vitest";
import { fakePlatform } from "../../core/server/fakePlatform";
import { fakeSession } from "../../core/server/fakeSession";
import { fakeDispatchPage } from "../../dispatch/service/fakeDispatchPage";
import { renderWithTexts } from "../../locales/renderWithTexts";
import { followBackKey } from "../../ui/dialogs/backKey";
import { followDoubleClicks } from "../../ui/dialogs/doubleClicks";
import CalendarScreen from "./CalendarScreen";

const button = (name: string | RegExp) => screen.queryByRole("button", { name });

beforeEach(() => {
  localStorage.clear();
  vi.useFakeTimers({ toFake: ["Date"], now: new Date(2026, 11, 29, 12) });
  fakeSession();
  fakePlatform({ dispatchData: { dispatches: fakeDispatchPage() } });
  renderWithTexts(
    <MemoryRouter>
      <CalendarScreen />
    </MemoryRouter>,
  );
});

test("the agenda is named after its first day, the month after the end of its first week", async () => {
  screen.getByRole("heading", { name: "Dec 2026" });
  await userEvent.click(button("Switch view")!);
  screen.getByRole("heading", { name: "Jan 2027" });
});

test("a double click switches the view once", async () => {
  followDoubleClicks();
  await userEvent.dblClick(button("Switch view")!);
  screen.getByRole("heading", { name: "Jan 2027" });
});

test("the back key leads from a day to its month", async () => {
  followBackKey();
  await userEvent.click(button("Switch view")!);
  await userEvent.click(button(/^Thursday, January 7/)!);
  expect(button("Close")).not.toBeNull();
  act(() => void document.dispatchEvent(new Event("backbutton")));
  expect(button("Close")).toBeNull();
  expect(button(/^Thursday, January 14/)).not.toBeNull();
});
