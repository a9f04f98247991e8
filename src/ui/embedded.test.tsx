/*
 * Checks that a `LayoutPage` with `scroll` false first draws two skeleton lines and no skeleton
 * card, which is the fallback shown before its imported code has arrived.
 */
import { expect, test } from "vitest";
import { fakePlatform } from "../core/server/fakePlatform";
import { fakeSession } from "../core/server/fakeSession";
import { renderWithTexts } from "../locales/renderWithTexts";
import { LayoutPage } from "./embedded";

test("a page in a card or a cell keeps to a few lines while its code loads", () => {
  fakeSession();
  fakePlatform({});
  const { container } = renderWithTexts(<LayoutPage id="p1" scroll={false} />);
  expect(container.querySelectorAll(".skeleton-line")).toHaveLength(2);
  expect(container.querySelector(".skeleton-card")).toBeNull();
});
