import { beforeEach, expect, test, vi } from "vitest";
import { AppContext } from "../../core/server/AppContext";
import { PendingAction } from "../../core/server/PendingAction";
import { SessionService } from "../../core/server/SessionService";
import { Platform } from "../../core/support/Platform";
import { addressAskedFor, landingPath, signInPath } from "./landingPath";

const org = (digit: number) => `${digit}0000000-0000-4000-8000-000000000000`;
const [here, mine, foreign] = [org(1), org(2), org(3)];

beforeEach(() => {
  Platform.initialize("mobile");
  PendingAction.clear();
  AppContext.orgId = here;
  const session = SessionService.Instance;
  vi.spyOn(session, "getOrgList").mockReturnValue([
    { id: here, name: "Here" },
    { id: mine, name: "Mine" },
  ]);
  vi.spyOn(session, "hasOrg", "get").mockReturnValue(true);
  vi.spyOn(session, "startPage", "get").mockReturnValue(`/${here}/latest`);
});

test.each([
  ["nothing", undefined, `/${here}/latest`],
  ["a page of this org", `/${here}/schedule`, `/${here}/schedule`],
  ["the start page of another of their orgs", `/${mine}/start`, `/${mine}/start`],
  ["a page without an org", "/about", "/about"],
  ["a page of an org that is not theirs", `/${foreign}/schedule`, `/${here}/schedule`],
])("who asked for %s lands there, or as near as may be", (_what, asked, path) => {
  expect(landingPath(asked)).toBe(path);
  expect(PendingAction.getAction()).toBeUndefined();
});

test("a page of another of the person's orgs waits until that org is open", () => {
  expect(landingPath(`/${mine}/schedule`)).toBe(`/${mine}/start`);
  expect(PendingAction.takeAction()).toBe(`/${mine}/schedule`);
});

test("a tapped notification comes before an action, and both before the address; each is followed once", () => {
  PendingAction.setOrg(`/${mine}/start`);
  PendingAction.setAction("chat/C");
  expect(landingPath("/about")).toBe(`/${mine}/start`);
  expect(landingPath("/about")).toBe(`/${here}/chat/C`);
  expect(landingPath("/about")).toBe("/about");
});

test.each(["/about", `/${here}/page/home?tab=a&b=ä`])("a sign-in leads back to %s", (address) => {
  expect(addressAskedFor(new URL(signInPath(address), "https://x.test").search)).toBe(address);
});

test.each(["//x.test", "/\\x.test", "/\t/x.test", "/.//x.test", "https://x.test", "javascript:alert(1)", ""])(
  "a link to the sign-in can't lead on to %j",
  (address) => {
    expect(addressAskedFor(`?from=${encodeURIComponent(address)}`)).toBeUndefined();
  },
);
