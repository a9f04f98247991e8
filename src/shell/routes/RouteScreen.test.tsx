import { act, screen } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { MemoryRouter } from "react-router";
import { beforeEach, expect, test } from "vitest";
import type { OrgSessionData } from "../../core/server/orgSessionDocument";
import { SessionService } from "../../core/server/SessionService";
import { useSession } from "../../core/server/useSession";
import { renderWithTexts } from "../../locales/renderWithTexts";
import { wikiPath } from "../../programs/wiki/wikiPath";
import { fetchable } from "../../ui/loading/fetchable";
import TabMenu from "../chrome/TabMenu";
import { signedInShell } from "../root/signedInShell";
import { CurrentRouteContext } from "./CurrentRoute";
import { MenuPathResolver } from "./MenuPathResolver";
import { matchRoute } from "./matchRoute";
import RouteScreen from "./RouteScreen";
import { screenSlot } from "./screenSlot";

const entry = (title: string, target: string, more?: object) => ({
  title,
  target,
  options: { query: title },
  ...more,
});
const tabs = [
  entry("Inbox", "inbox"),
  entry("Stream", "stream"),
  entry("Admins' news", "stream", { name: "news", condition: "user is admin" }),
  entry("News", "stream", { name: "news" }),
  entry("My calendar", "calendar"),
  entry("People", "roster"),
  entry("Everybody's calendar", "calendar"),
];
const drawer = [entry("Greet", "script", { name: "greet" })];

const setMenu = (primary: object[]) =>
  SessionService.Instance.processData({
    org: [{ id: "O", name: "Org", role: "user", options: "{}" }],
    menu: [{ document: JSON.stringify({ primary, secondary: drawer }) }],
  } as unknown as OrgSessionData);

/** Begins anew for each entry. */
function Asking({ opts }: { opts?: string }) {
  const { query } = useSession().getNavigationOptions<{ query?: string }>(opts);
  return <input key={opts} aria-label={query} />;
}
const asking = fetchable(async () => ({ default: Asking }));

const WikiPage = ({ opts }: { opts?: string }) => <a href={wikiPath("next", opts)}>Next</a>;

const open = (address: string) =>
  renderWithTexts(
    <MemoryRouter initialEntries={[address]}>
      <CurrentRouteContext value={matchRoute(MenuPathResolver.instanceMenu, address)!}>
        <TabMenu />
        <RouteScreen />
      </CurrentRouteContext>
    </MemoryRouter>,
  );

beforeEach(() => {
  signedInShell("web");
  screenSlot.fill({
    StreamScreenWeb: asking,
    CalendarScreen: asking,
    RunScriptScreen: asking,
    WikiPageScreen: fetchable(async () => ({ default: WikiPage })),
  });
  setMenu(tabs);
});

test.each([
  { of: "an entry", address: "/O/stream/news/p3", opens: "News" },
  { of: "an entry with another place by now", address: "/O/stream/news/p1", opens: "News" },
  { of: "the first of two without a name", address: "/O/calendar/~/p3", opens: "My calendar" },
  { of: "the second of them", address: "/O/calendar/~/p5", opens: "Everybody's calendar" },
  { of: "the second, after one above went", address: "/O/calendar/~/p7", opens: "Everybody's calendar" },
  { of: "an entry that went to the other menu", address: "/O/script/greet/p0", opens: "Greet", isTab: false },
  { of: "an entry with another name by now", address: "/O/stream/all/p1", opens: "Stream" },
])("the address of $of opens $opens", async ({ address, opens, isTab = true }) => {
  open(address);
  await screen.findByRole("textbox", { name: opens });
  expect(screen.queryByRole("tab", { selected: true })?.title).toBe(isTab ? opens : undefined);
});

test("a page of a wiki hands the place of its entry on to the next one", async () => {
  open("/O/wiki/first/s1");
  expect((await screen.findByText("Next")).getAttribute("href")).toBe("/O/wiki/next/s1");
});

test("a screen that was given options of its own keeps to them", async () => {
  open(`/O/stream/news/${SessionService.Instance.setNavigationOptions({ query: "Own" })}`);
  await screen.findByRole("textbox", { name: "Own" });
});

test("an entry that an admin inserts takes away nothing that somebody writes on a screen", async () => {
  open("/O/stream/news/p3");
  await userEvent.type(await screen.findByRole("textbox", { name: "News" }), "Hello");
  act(() => setMenu([entry("People", "roster"), ...tabs]));
  expect(screen.getByRole<HTMLInputElement>("textbox", { name: "News" }).value).toBe("Hello");
});
