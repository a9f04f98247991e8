/*
 * Checks where a sign-in leads: which page a person lands on, that an address survives its way
 * through the sign-in's own address, and which addresses are turned down. The session is replaced
 * by one with two orgs, of which the first is current.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { AppContext } from "../../core/server/AppContext";
import { SessionService } from "../../core/server/SessionService";
import { Platform } from "../../core/support/platform/Platform";
import { addressAskedFor, landingPath, signInPath } from "./landingPath";

/**
 * The digit becomes the first character of the id, which keeps the shape that landingPath
 * recognizes as an org.
 */
const org = (digit: number) => `${digit}0000000-0000-4000-8000-000000000000`;
const [here, mine, foreign] = [org(1), org(2), org(3)];

beforeEach(() => {
  Platform.initialize("mobile");
  AppContext.orgId = here;
  const session = SessionService.Instance;
  vi.spyOn(session, "getOrgList").mockReturnValue([
    { id: here, name: "Here" },
    { id: mine, name: "Mine" },
  ]);
  vi.spyOn(session, "hasOrg", "get").mockReturnValue(true);
  vi.spyOn(session, "startPage", "get").mockReturnValue(`/${here}/latest`);
});

// A foreign org is exchanged for the current one and the rest of the path stays. In the chat row
// only the leading "~" is exchanged; the foreign id further on is left alone, since just the start
// of the path is matched.
test.each([
  ["nothing", undefined, `/${here}/latest`],
  ["a page of this org", `/${here}/schedule`, `/${here}/schedule`],
  ["a page of another of their orgs", `/${mine}/schedule`, `/${mine}/schedule`],
  ["a page without an org", "/about", "/about"],
  ["a page of an org that is not theirs", `/${foreign}/schedule`, `/${here}/schedule`],
  ["a chat before any org was known", `/~/chat/${foreign}`, `/${here}/chat/${foreign}`],
])("who asked for %s lands there, or as near as may be", (_what, asked, path) => {
  expect(landingPath(asked)).toBe(path);
});

// The second address has "&" and "ä" in its query; unless they were encoded, "b=ä" would be split
// off as a parameter of the sign-in.
test.each(["/about", `/${here}/page/home?tab=a&b=ä`])("a sign-in leads back to %s", (address) => {
  expect(addressAskedFor(new URL(signInPath(address), "https://x.test").search)).toBe(address);
});

// The rows with a tab or a dot between the slashes are there because a check for two adjacent
// slashes alone would let them through.
test.each(["//x.test", "/\\x.test", "/\t/x.test", "/.//x.test", "https://x.test", "javascript:alert(1)", ""])(
  "a link to the sign-in can't lead on to %j",
  (address) => {
    expect(addressAskedFor(`?from=${encodeURIComponent(address)}`)).toBeUndefined();
  },
);
