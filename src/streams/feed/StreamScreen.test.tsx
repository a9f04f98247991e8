import { screen } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import type { ReactNode } from "react";
import { MemoryRouter } from "react-router";
import { expect, test, vi } from "vitest";
import { SessionService } from "../../core/server/SessionService";
import { renderWithTexts } from "../../locales/renderWithTexts";
import StreamScreen from "./StreamScreen";

vi.mock("./DispatchListView", () => ({
  default: ({ query, top }: { query: string; top: ReactNode }) => [top, query],
}));

const everything = "all users, all swimlanes, all trackers";
const view = { name: "Team", query: "all users", condition: "" };
const closed = { ...view, condition: "group is nobody's" };

const show = () =>
  renderWithTexts(
    <MemoryRouter>
      <StreamScreen opts="entry" />
    </MemoryRouter>,
  );

test.each([
  { when: "says nothing", menu: {}, shown: everything },
  { when: "had a query that was emptied", menu: { query: "" }, shown: everything },
  { when: "has a query", menu: { query: "current user" }, shown: "current user" },
  { when: "has an empty list of views", menu: { switcher: [] }, shown: everything },
  { when: "has a view for this member", menu: { switcher: [closed, view] }, shown: "all users" },
  { when: "has views for others only", menu: { switcher: [closed] }, shown: "nothing here for you" },
  {
    when: "has views for others and a query",
    menu: { query: "current user", switcher: [closed] },
    shown: "nothing here for you",
  },
])("the stream of an entry that $when shows $shown", ({ menu, shown }) => {
  vi.spyOn(SessionService.Instance, "getNavigationOptions").mockReturnValue(menu);
  vi.spyOn(console, "error").mockImplementation(() => {});
  const { container } = show();
  expect(container.textContent).toContain(shown);
  if (shown !== everything) expect(container.textContent).not.toContain(everything);
});

test("whoever chooses another view by keyboard goes on from there", async () => {
  localStorage.clear();
  const switcher = [view, { name: "Mine", query: "current user" }];
  vi.spyOn(SessionService.Instance, "getNavigationOptions").mockReturnValue({ switcher });
  show();
  screen.getByRole("button", { name: "Team" }).focus();
  await userEvent.keyboard("{Enter}");
  screen.getByRole("button", { name: "Mine" }).focus();
  await userEvent.keyboard("{Enter}");
  expect(document.activeElement).toBe(screen.getByRole("button", { name: "Mine" }));
});
