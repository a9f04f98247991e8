import { expect, test } from "vitest";
import type { ResolvedMenuEntry } from "../routes/MenuEntry";
import { matchRoute } from "../routes/matchRoute";
import { RouteTables } from "../routes/RouteTables";
import { selectedTab } from "./TabMenu";

const tab = (target: string, name?: string): ResolvedMenuEntry => ({ target, name, valid: true, path: "/" });
const tabs = [tab("stream", "a"), tab("stream", "b"), tab("user")];

test.each([
  ["/O/stream/b/p1", 1],
  ["/O/stream/c/p1", -1],
  ["/O/create-related-user", 2],
  ["/about", -1],
])("at %s tab %i is selected", (path, index) => {
  expect(selectedTab(tabs, matchRoute(RouteTables.sessionPresentMobile, path)!)).toBe(index);
});
