import { expect, test } from "vitest";
import type { ResolvedMenuEntry } from "../routes/MenuEntry";
import { matchRoute } from "../routes/matchRoute";
import { RouteTables } from "../routes/RouteTables";
import { selectedTab } from "./TabMenu";

const tab = (target: string, name?: string, path = "/"): ResolvedMenuEntry => ({
  target,
  name,
  path,
  valid: true,
});
const tabs = [
  tab("stream", "a"),
  tab("stream", "b"),
  tab("user"),
  tab("page", undefined, "/O/page/one"),
  tab("page", undefined, "/O/page/two"),
];

test.each([
  ["/O/stream/b/p1", 1],
  ["/O/stream/c/p1", -1],
  ["/O/create-related-user", 2],
  ["/O/page/two", 4],
  ["/O/page/three", 3],
  ["/about", -1],
])("at %s tab %i is selected", (path, index) => {
  expect(selectedTab(tabs, matchRoute(RouteTables.sessionPresentMobile, path)!, path)).toBe(index);
});
