import { act, screen, waitFor } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { MemoryRouter } from "react-router";
import { expect, test, vi } from "vitest";
import { fakePlatform } from "../../core/server/fakePlatform";
import { fakeSession } from "../../core/server/fakeSession";
import { fakeDispatchPage } from "../../dispatch/service/fakeDispatchPage";
import { renderWithTexts } from "../../locales/renderWithTexts";
import CalendarScreen from "./CalendarScreen";

test("a window that gets narrower has the other calendar at the same place, once the editor is closed", async () => {
  vi.useFakeTimers({ toFake: ["Date"], now: new Date(2026, 11, 29, 12) });
  let isNarrow = false;
  const listeners = new Set<() => void>();
  vi.stubGlobal("matchMedia", (media: string) => ({
    media,
    get matches() {
      return isNarrow && media.includes("max-width");
    },
    addEventListener: (_change: string, listener: () => void) => listeners.add(listener),
    removeEventListener: (_change: string, listener: () => void) => listeners.delete(listener),
  }));
  fakeSession("web");
  fakePlatform({ dispatchData: { dispatches: fakeDispatchPage() } });
  renderWithTexts(
    <MemoryRouter>
      <CalendarScreen />
    </MemoryRouter>,
  );
  await userEvent.click(screen.getByRole("button", { name: /^Wednesday, January 6/ }));
  const editor = document.body.appendChild(document.createElement("dialog"));
  isNarrow = true;
  await act(async () => {
    for (const listener of listeners) listener();
  });
  expect(screen.queryByRole("button", { name: "Switch view" })).toBeNull();
  editor.remove();
  await screen.findByRole("button", { name: "Switch view" });
  screen.getByRole("heading", { name: "Jan 2027" });
});

test("each day is read from its first entry on, however far somebody read in the one before", async () => {
  vi.useFakeTimers({ toFake: ["Date"], now: new Date(2026, 11, 29, 12) });
  fakeSession("web");
  const page = fakeDispatchPage("one", "two");
  const entries = page.entries!.map((entry, index) => ({ ...entry!, when: `2026-12-${29 + index}` }));
  fakePlatform({ dispatchData: { dispatches: { ...page, entries } } });
  const { container } = renderWithTexts(
    <MemoryRouter>
      <CalendarScreen />
    </MemoryRouter>,
  );
  const list = () => container.querySelector("[data-virtuoso-scroller]")!;
  await waitFor(() => expect(list()).not.toBeNull());
  list().scrollTop = 500;
  await userEvent.click(screen.getByRole("button", { name: /^Wednesday, December 30/ }));
  await waitFor(() => expect(list().scrollTop).toBe(0));
});
