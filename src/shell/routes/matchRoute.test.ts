import { expect, test } from "vitest";
import { matchRoute } from "./matchRoute";
import { RouteTables } from "./RouteTables";

test.each([
  ["/O/stream/all/p0", "StreamScreenMobile", { org: "O", name: "all", opts: "p0" }],
  ["/O/chat/:channel", "ChatScreenMobile", { org: "O" }],
  ["/O/chat", "ChatScreenMobile", { org: "O" }],
  ["/O/page/~/L%201", "LayoutPageScreen", { org: "O", id: "L 1" }],
  ["/O/content/C/:date", "ContentDialogScreen", { org: "O", id: "C" }],
  ["/O/files/and/more", "LocalFilesScreen", { org: "O" }],
  ["/about", "AboutScreen", {}],
])("%s is served by %s", (path, screen, params) => {
  const route = matchRoute(RouteTables.sessionPresentMobile, path);
  expect(route?.row?.screen).toBe(screen);
  expect(route?.params).toEqual(params);
});

test.each(["/about/more", "/O/schedule/more", "/O/nothing", "link"])("%s has no screen", (path) => {
  expect(matchRoute(RouteTables.sessionPresentMobile, path)).toBeUndefined();
});
