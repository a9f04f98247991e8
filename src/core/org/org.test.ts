import { beforeEach, describe, expect, test, vi } from "vitest";
import { AppContext } from "../server/AppContext";
import { OrgSettings } from "../server/OrgSettings";
import { SessionService } from "../server/SessionService";
import { dayjs, machineFormat } from "../support/dates/dates";
import { Platform } from "../support/platform/Platform";
import { DispatchActionIcons } from "./DispatchActionIcons";
import { DisplayRule } from "./DisplayRule";
import { EntryVisibility } from "./EntryVisibility";
import { OrgConfig } from "./OrgConfig";

beforeEach(() => {
  AppContext.profile = { id: "me" } as never;
  AppContext.role = "user";
  AppContext.groups = ["a", "b"];
  AppContext.options = "{}";
});

const setOptions = (options: object) => {
  AppContext.options = JSON.stringify(options);
};

describe("an org's configuration", () => {
  test("the first of the org's entries that fits the groups applies, whole", () => {
    setOptions({ card: { b: { title: "B" }, a: { title: "A" } }, home: { default: { layout: "page" } } });
    expect(OrgConfig.cardConfig(["a", "b"])).toEqual({ title: "B" });
    expect(OrgConfig.cardConfig(["c"])).toEqual({ title: ":last, :first", description: ":email" });
    expect(OrgConfig.homeConfig(["c"])).toEqual({ layout: "page" });
    expect(OrgConfig.rosterConfig().query).toEqual([{ query: "all users", title: "Everyone" }]);
  });

  test("an emptied text leaves nobody nameless; an emptied line or roster stays empty", () => {
    setOptions({
      settings: { userDisplay: "", relatedDisplay: "", inbox: "" },
      card: { default: { title: "", description: "" } },
      roster: { a: { query: [] } },
    });
    expect(OrgSettings.setting("userDisplay", ":name")).toBe(":name");
    expect(OrgSettings.setting("inbox", "Inbox")).toBe("Inbox");
    expect(OrgSettings.setting("relatedDisplay", "{opts.relation}")).toBe("");
    expect(OrgConfig.cardConfig([])).toEqual({ description: "" });
    expect(OrgConfig.rosterConfig(["a"])).toEqual({ query: [] });
  });

  test("the header of a profile can depend on the viewer's groups", () => {
    const header = [":name"];
    expect(OrgConfig.headerConfig({ header, headerByGroup: { b: [":email"] } })).toEqual([":email"]);
    expect(OrgConfig.headerConfig({ header, headerByGroup: { c: [":email"] } })).toEqual(header);
    expect(OrgConfig.headerConfig(undefined)).toEqual([]);
    expect(OrgConfig.actionConfig({ actionConfig: [{ action: "call" }] })).toEqual([{ action: "call" }]);
  });
});

test("a dispatch offers the org's actions, else the built-in ones", () => {
  const offered = () =>
    Object.entries(DispatchActionIcons.iconMap("author", { done: true }))
      .filter(([, isOffered]) => isOffered)
      .map(([action]) => action);
  expect(offered()).toEqual(["like", "comment"]);
  AppContext.role = "admin";
  expect(offered()).toEqual(["like", "comment", "bookmark", "task-global"]);
  setOptions({
    general: { default: { dispatchActions: [{ action: "like", condition: "values.done is false" }] } },
  });
  expect(offered()).toEqual([]);
});

describe("simple rules", () => {
  test("are read from their text", () => {
    expect(DisplayRule.parseRule("group in [coaches, staff]")).toEqual({
      setting: "condition",
      left: "group",
      operator: "in",
      right: ["coaches", "staff"],
    });
    expect(DisplayRule.parseRule("a b")?.right).toEqual([""]);
    expect(DisplayRule.parseRule("a")).toBeUndefined();
    expect(DisplayRule.parseRule("a  is [x]")).toBeUndefined();
  });

  test.each([
    { value: 3, operator: undefined, right: ["1", "3"], holds: true },
    { value: undefined, operator: "is", right: [""], holds: true },
    { value: "x", operator: "is", right: undefined, holds: false },
    { value: "x", operator: "not", right: ["y"], holds: true },
    { value: "x", operator: "not", right: ["x"], holds: false },
    { value: "x", operator: "not", right: undefined, holds: false },
    { value: 0, operator: "empty", right: undefined, holds: true },
    { value: "", operator: "empty", right: undefined, holds: true },
    { value: "0", operator: "empty", right: undefined, holds: false },
    { value: ["a"], operator: "empty", right: undefined, holds: false },
    { value: "", operator: "exists", right: undefined, holds: true },
    { value: "group", operator: "in", right: ["b"], holds: true },
    { value: "group", operator: "in", right: ["c"], holds: false },
    { value: "x", operator: "like", right: ["x"], holds: false },
  ])("$value $operator $right", ({ value, operator, right, holds }) => {
    expect(DisplayRule.matchLeftRight(value, right, operator)).toBe(holds);
  });

  test("read a document at their path", () => {
    const rule = { setting: "condition", left: "a.b[1]", operator: "is", right: ["2"] };
    expect(DisplayRule.matchLeftRule(rule, { a: { b: [1, 2] } })).toBe(true);
    expect(DisplayRule.matchLeftRule({ ...rule, setting: "other" }, { a: { b: [1, 2] } })).toBe(false);
  });

  test.each([
    [0, true],
    [-40, false],
  ])("a program that began %i days ago", (start, isInProgram) => {
    const program = { startDate: machineFormat(dayjs().add(start, "day")), duration: 30 };
    vi.spyOn(SessionService.Instance, "getPrograms").mockReturnValue([program] as never);
    expect(DisplayRule.processRule(DisplayRule.parseRule("in-program check [true]"))).toBe(isInProgram);
    expect(DisplayRule.processRule(DisplayRule.parseRule("in-program check [false]"))).toBe(!isInProgram);
  });
});

test.each([
  { entry: {}, member: true, admin: true },
  { entry: { visible: "none" }, member: false, admin: false },
  { entry: { visible: "none", condition: "user is admin" }, member: false, admin: true },
  { entry: { visible: "admin", platform: "ios" }, member: false, admin: true },
  { entry: { platform: "android" }, member: false, admin: false },
  { entry: { platform: "desktop" }, member: true, admin: true },
])("$entry is shown to members: $member, to admins: $admin", ({ entry, member, admin }) => {
  vi.spyOn(Platform, "isIOS", "get").mockReturnValue(true);
  expect(EntryVisibility.shouldDisplay(entry)).toBe(member);
  AppContext.role = "admin";
  expect(EntryVisibility.shouldDisplay(entry)).toBe(admin);
});
