import { screen } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { MemoryRouter } from "react-router";
import { test, vi } from "vitest";
import { fakePlatform } from "../../core/server/fakePlatform";
import { fakeSession } from "../../core/server/fakeSession";
import { fakeDispatchPage } from "../../dispatch/service/fakeDispatchPage";
import { renderWithTexts } from "../../locales/renderWithTexts";
import CalendarScreen from "./CalendarScreen";

test("the agenda is named after its first day, the month after the end of its first week", async () => {
  vi.useFakeTimers({ toFake: ["Date"], now: new Date(2026, 11, 29, 12) });
  fakeSession();
  fakePlatform({ dispatchData: { dispatches: fakeDispatchPage() } });
  renderWithTexts(
    <MemoryRouter>
      <CalendarScreen />
    </MemoryRouter>,
  );
  screen.getByRole("heading", { name: "Dec 2026" });
  await userEvent.click(screen.getByRole("button", { name: "Switch view" }));
  screen.getByRole("heading", { name: "Jan 2027" });
});
