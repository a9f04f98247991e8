/*
 * Checks the wiki from the visited way to the rendered page and its links, with a fake platform
 * that replies by query name. The current org and the visited way outlive a render and are shared
 * by the tests, so those that depend on them set them first.
 */
import { configure, fireEvent, screen } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { MemoryRouter } from "react-router";
import { expect, test, vi } from "vitest";
import { AppContext } from "../../core/server/AppContext";
import { fakePlatform } from "../../core/server/fakePlatform";
import { renderWithTexts } from "../../locales/renderWithTexts";
import { crumbWidth } from "./crumbWidth";
import NotebookList from "./NotebookList";
import { WikiNavigationStack } from "./WikiNavigationStack";
import type { WikiPageRecord } from "./WikiPageRecord";
import WikiPageView from "./WikiPageView";

configure({ asyncUtilTimeout: 5000 });

const page = (id: string, fields: Partial<WikiPageRecord> = {}): WikiPageRecord => ({
  id,
  parent: null,
  name: id,
  display: null,
  document: null,
  dispatchQuery: null,
  status: "active",
  createdAt: null,
  updatedAt: null,
  ...fields,
});

// In the second case B is found at index 1, so only A is kept before B is added again. In the
// third the org changes at C: the former org's way counts as empty, and a new one begins.
test.each([
  { visited: ["A", "B", "C", "A"], way: ["A"] },
  { visited: ["A", "B", "C", "B"], way: ["A", "B"] },
  { visited: ["A", "B", "other org/C", "other org/D"], way: ["other org/C", "other org/D"] },
])("the way through $visited is $way", ({ visited, way }) => {
  WikiNavigationStack.reset();
  for (const id of visited) {
    // Must come before the jump, which reads the org to decide whose way it goes on.
    AppContext.orgId = id.split("/")[1] ? "other org" : "org";
    WikiNavigationStack.jump(page(id));
  }
  expect(WikiNavigationStack.list().map(({ id }) => id)).toEqual(way);
});

// One page gets 100 - 20 = 80 and two get 50 - 20 = 30. Three would get 33 - 20 = 13, so the lower
// bound of 20 takes over.
test.each([
  [1, 80],
  [2, 30],
  [3, 20],
  [9, 20],
])("of %i pages on the way each is at most %i %% of the screen wide", (count, percent) => {
  expect(crumbWidth(count)).toBe(percent);
});

test("a page that was read before is there at once, then as it was corrected since, or not any more", async () => {
  // The fake awaits whatever this holds when it is asked, so a new promise changes the next reply.
  let stored: Promise<string | undefined> = Promise.resolve("Eat at noon");
  fakePlatform({
    wikiPage: async () => {
      const display = await stored;
      return { pages: display ? [page("corrected", { display })] : [] };
    },
    findAttachmentByEntity: { findAttachmentByEntity: [] },
  });
  const read = () => renderWithTexts(<WikiPageView id="corrected" scroll={false} />);
  const { unmount } = read();
  await screen.findByText("Eat at noon");
  unmount();

  // A promise runs its function at once, so answer is the real resolver before the page renders.
  // Until it is called, the old text can only come from what the first reading left behind.
  let answer = (_display: string) => {};
  stored = new Promise((resolve) => {
    answer = resolve;
  });
  const again = read();
  await screen.findByText("Eat at noon");
  answer("Eat at one");
  await screen.findByText("Eat at one");
  again.unmount();

  // No text makes an empty list of pages, for which loadPage throws NotThere, and the view then
  // drops the known page.
  stored = Promise.resolve(undefined);
  read();
  await screen.findByText(/^This isn't here any more/);
  expect(screen.queryByText("Eat at one")).toBeNull();
});

test("a page that did not load can be asked for again, and leads to the pages below it and back", async () => {
  AppContext.orgId = "org";
  vi.stubGlobal(
    "ResizeObserver",
    class {
      observe() {}
      disconnect() {}
    },
  );
  // The first reply has no pages, which fails the load and brings up the retry button.
  let isThere = false;
  fakePlatform({
    wikiPage: () => ({ pages: isThere ? [page("start", { display: "<p>Read <b>this</b></p>" })] : [] }),
    findAttachmentByEntity: { findAttachmentByEntity: [] },
  });
  const user = userEvent.setup();
  renderWithTexts(
    <MemoryRouter>
      <WikiPageView id="start" networkOnly root="top" opts="o1">
        {[
          page("4", { name: "Week 10" }),
          page("3", { name: "Week 9" }),
          page("2", { name: "beta" }),
          page("1", { name: "Alpha" }),
          page("0", { name: null }),
        ]}
      </WikiPageView>
    </MemoryRouter>,
  );
  const retry = await screen.findByRole("button", { name: "Try again" });
  isThere = true;
  await user.click(retry);
  expect((await screen.findByText("this")).tagName).toBe("B");
  // The nameless page comes first, beta follows Alpha despite its case, and 9 stands before 10
  // because numbers compare as numbers.
  expect(screen.getAllByRole("link").map((link) => [link.textContent, link.getAttribute("href")])).toEqual([
    ["---", "/org/wiki/0/o1"],
    ["Alpha", "/org/wiki/1/o1"],
    ["beta", "/org/wiki/2/o1"],
    ["Week 9", "/org/wiki/3/o1"],
    ["Week 10", "/org/wiki/4/o1"],
  ]);
  // Shown because the reading started at another page, top.
  expect(screen.getByRole("button", { name: "Back" })).toBeTruthy();
});

test("who opened a page by keyboard or with a screen reader is at its link again when they go back", () => {
  // The fixed key puts both renders at the same history entry, as going back does.
  const read = () =>
    renderWithTexts(
      <MemoryRouter initialEntries={[{ key: "notebooks" }]}>
        <NotebookList pages={[page("Food"), page("Sleep")]} />
      </MemoryRouter>,
    );
  const sleep = () => screen.getByRole("link", { name: "Sleep" });
  const { unmount } = read();
  fireEvent.click(sleep());
  unmount();
  read();
  expect(document.activeElement).toBe(sleep());
});
