import { act, screen } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { MemoryRouter } from "react-router";
import { VirtuosoMockContext } from "react-virtuoso";
import { expect, test, vi } from "vitest";
import { fakePlatform } from "../../../core/server/fakePlatform";
import { fakeSession } from "../../../core/server/fakeSession";
import { fakeDispatchPage } from "../../../dispatch/service/fakeDispatchPage";
import { renderWithTexts } from "../../../locales/renderWithTexts";
import { readLayout } from "../../layouts/readLayout";
import MarkupCalendar from "./MarkupCalendar";

test("a calendar that stays open begins with the present day, and leaves open what was opened from it", async () => {
  vi.useFakeTimers({ now: new Date(2024, 2, 13, 12), toFake: ["Date"] });
  fakeSession();
  const page = fakeDispatchPage("d1");
  const entries = page.entries!.map((entry) => ({ ...entry, when: "2024-03-20" }));
  const platform = fakePlatform({ dispatchData: { dispatches: { ...page, entries } } });
  renderWithTexts(
    <MemoryRouter>
      <VirtuosoMockContext value={{ viewportHeight: 800, itemHeight: 100 }}>
        <MarkupCalendar
          cell={{ query: "current user $span" }}
          layout={readLayout({})}
          updateShared={() => {}}
        />
      </VirtuosoMockContext>
    </MemoryRouter>,
  );
  await userEvent.click(await screen.findByRole("button", { name: /^Wed/ }));
  const opened = await screen.findByRole("dialog");

  vi.setSystemTime(new Date(2024, 2, 16, 12));
  act(() => void document.dispatchEvent(new Event("visibilitychange")));
  const asked = () => platform.named("dispatchData").map(({ variables }) => variables.query);
  await vi.waitFor(() => expect(asked()).toContain("current user from 2024-03-16 to +12 months"));
  expect(screen.getByRole("dialog")).toBe(opened);
});
