import { beforeEach, describe, expect, test } from "vitest";
import { AppContext } from "../../core/server/AppContext";
import { SessionService } from "../../core/server/SessionService";
import { Platform } from "../../core/support/platform/Platform";
import type { MenuEntry } from "./MenuEntry";
import { MenuPathResolver } from "./MenuPathResolver";

const resolve = (entry: MenuEntry) => MenuPathResolver.processEntry(entry);

beforeEach(() => {
  AppContext.orgId = "ORG";
  AppContext.role = "user";
});

describe("on the phone", () => {
  beforeEach(() => Platform.initialize("mobile"));

  test.each<[MenuEntry, string | undefined]>([
    [{ target: "stream", name: "all", runtime: "p0" }, "/ORG/stream/all/p0"],
    [{ target: "stream", runtime: "p0" }, "/ORG/stream/~/p0"],
    [{ target: "page", options: { layout: "L1" }, name: "home", id: "other" }, "/ORG/page/home/L1"],
    [{ target: "page", name: "$&", id: "L1" }, "/ORG/page/%24%26/L1"],
    [{ target: "chat" }, "/ORG/chat/:channel"],
    [{ target: "channels" }, "/ORG/channels"],
    [{ target: "assistant", id: "A", runtime: "s1" }, "/ORG/assistant/A/s1?"],
    [{ target: "profile" }, "/profile"],
    [{ target: "link" }, "link"],
    [{ target: "admin" }, undefined],
    [{ target: "foo" }, undefined],
  ])("%o leads to %s", (entry, path) => {
    expect(resolve(entry)).toMatchObject({ valid: path !== undefined });
    expect(resolve(entry).path).toBe(path);
  });

  test("an entry is there for those whom its condition means, and keeps its place for others", () => {
    const menu: MenuEntry[] = [
      { target: "channels", condition: "user is admin" },
      { target: "profile", condition: "" },
    ];
    const paths = () => MenuPathResolver.map(menu).map(({ path }) => path);
    expect(paths()).toEqual([undefined, "/profile"]);
    AppContext.role = "admin";
    expect(paths()).toEqual(["/ORG/channels", "/profile"]);
  });

  test("an entry keeps the key that it was given, and so its path", () => {
    const entry: MenuEntry = { target: "calendar", name: "all" };
    expect(resolve(entry).path).toMatch(/^\/ORG\/calendar\/all\/opts\d+$/);
    expect(resolve(entry).path).toBe(resolve(entry).path);
  });

  test("a screen finds the options of the entry that led to it", () => {
    const key = resolve({ target: "script", name: "plan", options: { script: "7" } })
      .path?.split("/")
      .at(-1);
    expect(SessionService.Instance.getNavigationOptions(key)).toEqual({ script: "7" });
  });

  test("an entry carries the count of its route unless it names its own", () => {
    expect(resolve({ target: "notifications" }).counts).toBe("global");
    expect(resolve({ target: "notifications", counts: "org" }).counts).toBe("org");
    expect(resolve({ target: "inbox" }).counts).toBe("inbox");
  });

  test("an entry has the icon of its target unless it names its own", () => {
    expect(resolve({ target: "notebooks" }).icon).toBe("fa-book");
    expect(resolve({ target: "notebooks", iconClass: "fa-star" }).icon).toBe("fa-star");
  });

  test("targets without a route of their own still have a path", () => {
    expect(MenuPathResolver.pathFromTarget("admin")).toBe("/ORG/admin/org");
    expect(MenuPathResolver.pathFromTarget("foo")).toBe("/ORG/foo");
    expect(MenuPathResolver.pathFromTarget("grid", { name: "all" })).toBe("/ORG/grid/all");
    expect(MenuPathResolver.pathFromTarget("stream", { name: "all" })).toBe("/ORG/stream/all/~");
    expect(MenuPathResolver.pathFromTarget("stream", { name: "Q&A / #1?" })).toBe(
      "/ORG/stream/Q%26A%20%2F%20%231%3F/~",
    );
  });
});

test("on the web only an admin's menu leads to the console", () => {
  Platform.initialize("web");
  expect(resolve({ target: "admin" })).toMatchObject({ valid: false });
  AppContext.role = "admin";
  expect(resolve({ target: "admin" })).toMatchObject({ valid: true, path: "/ORG/admin/home" });
});
