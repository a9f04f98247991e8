import { expect, test, vi } from "vitest";
import { SessionService } from "../../core/server/SessionService";
import { renderWithTexts } from "../../locales/renderWithTexts";
import StreamScreen from "./StreamScreen";

vi.mock("./DispatchListView", () => ({ default: ({ query }: { query: string }) => query }));

const everything = "all users, all swimlanes, all trackers";
const view = { name: "Team", query: "all users", condition: "" };
const closed = { ...view, condition: "group is nobody's" };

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
  const { container } = renderWithTexts(<StreamScreen opts="entry" />);
  expect(container.textContent).toContain(shown);
  if (shown !== everything) expect(container.textContent).not.toContain(everything);
});
