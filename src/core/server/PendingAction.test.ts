import { beforeEach, expect, test } from "vitest";
import { AppContext } from "./AppContext";
import { PendingAction } from "./PendingAction";

const here = "10000000-0000-4000-8000-000000000000";
const there = "20000000-0000-4000-8000-000000000000";
const self = "10000000-0000-4000-8000-00000000000f";

beforeEach(() => {
  PendingAction.clear();
  AppContext.profile = { id: "00000000-0000-0000-0000-00000000000f" };
  AppContext.orgId = here;
});

test.each([
  { kind: "group", org: here, path: `/${here}/chat/C`, waiting: undefined },
  { kind: "direct", org: there, path: `/${here}/chat/C`, waiting: undefined },
  { kind: "self", org: here, path: `/${here}/chat/${self}`, waiting: undefined },
  { kind: "group", org: there, path: `/${there}/start`, waiting: `/${there}/chat/C` },
  { kind: "self", org: there, path: `/${there}/start`, waiting: `/${there}/chat/$self` },
])("a $kind channel of $org opens at $path", ({ kind, org, path, waiting }) => {
  expect(PendingAction.pathFromAction("C", kind, org, true)).toBe(path);
  expect(PendingAction.getAction()).toBe(waiting);
});

test("drawing a list of channels decides nothing", () => {
  expect(PendingAction.pathFromAction("C", "group", there)).toBe(`/${there}/start`);
  expect(PendingAction.getAction()).toBeUndefined();
});

test("a path kept at a cold start belongs to the org that is then opened", () => {
  AppContext.orgId = "";
  const kept = PendingAction.pathFromAction("C", "direct", there, true);
  AppContext.orgId = here;
  expect(PendingAction.complete(kept)).toBe(`/${here}/chat/C`);
});

test("a pending action is followed once, in the org then current", () => {
  PendingAction.setAction("chat/C");
  expect(PendingAction.takeAction()).toBe(`/${here}/chat/C`);
  expect(PendingAction.takeAction()).toBeUndefined();
  PendingAction.setAction(`/${here}/chat/$self`);
  expect(PendingAction.takeAction()).toBe(`/${here}/chat/${self}`);
});
