/*
 * Feeds damaged org documents through the session and checks that the shell can still be drawn. A
 * set of good documents is the starting point; placesOf lists every spot in one of them, and the
 * first test puts each wrong value at each spot, opens the result and renders Shell. Two smaller
 * tests look at unreadable conditions and at shortcuts without a title.
 */
import { cleanup, screen } from "@testing-library/react";
import { MemoryRouter } from "react-router";
import { beforeEach, expect, test, vi } from "vitest";
import { OrgConfig } from "../../core/org/OrgConfig";
import { AppContext } from "../../core/server/AppContext";
import type { OrgSessionData } from "../../core/server/orgSessionDocument";
import { SessionService } from "../../core/server/SessionService";
import { writePath } from "../../core/support/documents/paths";
import { Log } from "../../core/support/Log";
import { renderWithTexts } from "../../locales/renderWithTexts";
import { visibleTabs } from "../../people/profile/visibleTabs";
import UserListRow from "../../people/users/UserListRow";
import DrawerMenu from "../chrome/DrawerMenu";
import RecipeSpeedDial from "../chrome/RecipeSpeedDial";
import TabMenu from "../chrome/TabMenu";
import { homePath } from "../routes/homePath";
import { MenuPathResolver } from "../routes/MenuPathResolver";
import { matchRoute } from "../routes/matchRoute";
import { BackgroundImages } from "./BackgroundImages";
import { signedInShell } from "./signedInShell";

const session = SessionService.Instance;
/**
 * One value of each kind: a number, a string, an empty object, and a list whose only item is null.
 */
const wrongValues = [7, "#", {}, [null]];

const entry = {
  title: "People",
  target: "roster",
  icon: "fa-users",
  name: "all",
  options: { id: "x" },
  counts: "org",
};
const documents = {
  menu: {
    primary: [entry],
    secondary: [{ ...entry, target: "link", options: { url: "https://a.test", system: true } }],
    options: { start: { target: "roster", options: { name: "a" }, index: 0 }, blacklist: ["about"] },
    background: [{ match: "roster", urls: ["/a.jpg"] }],
  },
  shortcut: {
    list: [{ title: "Post", target: "post", icon: "plus", condition: "user is admin", options: {} }],
  },
  options: {
    settings: { week: "monday", dispatch: { save: ["programStatus"] }, wizard: { start: "w" } },
    general: {
      default: { dispatchActions: [{ action: "like", condition: "user is admin" }], inbox: "show" },
    },
    card: { default: { title: ":name", description: ":email", attributes: [{ key: "k", source: "s" }] } },
    roster: { default: { query: [{ title: "All", query: "all users" }] } },
    profile: {
      default: {
        header: [":name"],
        headerByGroup: { default: [":name"] },
        actionConfig: [{ action: "chat", icon: "x" }],
        tabs: [{ title: "A", display: "activity", show: "admin", condition: "user is admin" }],
      },
    },
  },
};

/** Every place of a document, as its path; the document itself too. */
function placesOf(value: unknown, path = ""): string[] {
  if (typeof value !== "object" || value === null) return [path];
  // Lists count by index: { primary: [{ title: "x" }] } gives "", "primary", "primary.0" and
  // "primary.0.title".
  const inner = Object.entries(value).flatMap(([key, each]) => placesOf(each, path ? `${path}.${key}` : key));
  return [path, ...inner];
}

function open(wrong: Partial<Record<keyof typeof documents, unknown>>) {
  // A document named in wrong replaces the good one as a whole; the others stay good, so a failure
  // points to the one that was changed.
  const { menu, shortcut, options } = { ...documents, ...wrong };
  // Each document goes in as JSON text inside its row, so it is parsed again on the way. The role
  // is "user", for whom admin conditions must not hold.
  session.processData({
    org: [{ id: "O", name: "Org", role: "user", options: JSON.stringify(options) }],
    menu: [{ document: JSON.stringify(menu) }],
    shortcut: [{ document: JSON.stringify(shortcut) }],
  } as unknown as OrgSessionData);
}

function Shell() {
  // The title is put on the page and the string methods below are called without checks, so a
  // value of the wrong type that slips through the config makes the render throw.
  const { title, header } = { title: "", ...OrgConfig.profileConfig() };
  return (
    <MemoryRouter>
      <TabMenu />
      <DrawerMenu show toggle={() => {}} />
      <RecipeSpeedDial recipes={session.getRecipe()} show toggle={() => {}} />
      <UserListRow user={{ id: "u", name: "Ann" } as never} />
      {title}
      {header?.map((line) => line.toUpperCase())}
      {visibleTabs(OrgConfig.profileConfig(), "u").map((tab) => tab.title)}
      {OrgConfig.rosterConfig().query?.map(({ query }) => query.trim())}
    </MemoryRouter>
  );
}

beforeEach(() => {
  signedInShell("mobile");
  vi.spyOn(Log, "error").mockImplementation(() => {});
});

test.each(Object.keys(documents) as (keyof typeof documents)[])(
  "no wrong value in an org's %s keeps anybody from the menu, a start page and the way out",
  (name) => {
    const drawn = new Set<string>();
    for (const place of placesOf(documents[name])) {
      for (const wrong of wrongValues) {
        // The empty path stands for the document itself, which is then replaced outright.
        // Elsewhere a clone is written to, so the good document survives for the next round.
        const document = place ? writePath(structuredClone(documents[name]), place, wrong) : wrong;
        try {
          open({ [name]: document });
          const taken = JSON.stringify([session.getNavigation(), session.getRecipe(), AppContext.options]);
          // Many wrong values are read to the same navigation, recipes and options; drawing each
          // such outcome once is enough and saves most of the work of rendering.
          if (drawn.has(taken)) continue;
          drawn.add(taken);
          renderWithTexts(<Shell />);
          BackgroundImages.background("/O/roster");
          expect(screen.getByText("logout").closest("a")).toBeTruthy();
          expect(matchRoute(MenuPathResolver.instanceMenu, homePath())).toBeTruthy();
        } catch (failure) {
          // One test covers hundreds of combinations, so the error has to name the place and the
          // value that broke it.
          throw new Error(`${place} as ${JSON.stringify(wrong)}: ${failure}`);
        }
        // Without this the next round would find two logout entries, and getByText throws when
        // more than one matches.
        cleanup();
      }
    }
  },
);

test("what only admins may see stays hidden when its condition can't be read", () => {
  // The condition is an object where a text such as "user is admin" belongs. It must count as not
  // met, for a recipe as for a profile tab.
  const hidden = { title: "Secret", condition: { user: "admin" } };
  open({ shortcut: [hidden], options: { profile: { default: { tabs: [hidden] } } } });
  expect(session.getRecipe()).toEqual([]);
  expect(OrgConfig.profileConfig().tabs).toEqual([]);
});

test("a shortcut that has no name yet has no empty label beside it", () => {
  open({ shortcut: { list: [{ target: "post" }, { title: "Meal", target: "post" }] } });
  renderWithTexts(<Shell />);
  const labels = screen
    .getAllByRole("menuitem", { hidden: true })
    .map((item) => item.previousElementSibling!);
  // The label is the element just before its menu item: hidden for the entry without a title,
  // shown for "Meal".
  expect(labels.map((label) => getComputedStyle(label).display === "none")).toEqual([true, false]);
});
