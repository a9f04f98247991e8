import fc from "fast-check";
import { beforeEach, describe, expect, test, vi } from "vitest";
import { AppContext } from "../../core/server/AppContext";
import { DataStoreService } from "../../core/server/DataStoreService";
import { SessionService } from "../../core/server/SessionService";
import { dayjs, machineFormat } from "../../core/support/dates/dates";
import { Log } from "../../core/support/Log";
import { Platform } from "../../core/support/platform/Platform";
import { ConditionParser } from "./ConditionParser";
import { RuleEngine } from "./RuleEngine";

const program = (handle: string, startsIn: number) => ({
  baseHandle: handle,
  programGroup: `${handle}-group`,
  startDate: machineFormat(dayjs().add(startsIn, "day")),
  duration: 30,
});

beforeEach(() => {
  AppContext.profile = { id: "me", email: "me@example.com", dob: "1990-05-01" } as never;
  AppContext.role = "user";
  AppContext.groups = ["coaches"];
  AppContext.membershipStatus = "gold";
  vi.spyOn(SessionService.Instance, "getLabels").mockReturnValue([{ handle: "vip" }] as never);
  vi.spyOn(SessionService.Instance, "getPrograms").mockReturnValue([
    program("running", -8),
    program("fresh", -6),
    program("soon", 3),
  ] as never);
});

const context = {
  userId: "me",
  dispatch: {
    values: { count: "3", name: "bob", zero: 0, none: null, list: ["a", 1], deep: [{ x: 5 }] },
    attachments: [{}, {}],
  },
};

describe("conditions of org documents", () => {
  test.each([
    ["", true],
    ["  \n", true],
    ["()", true],
    ["user is self", true],
    ["user is other", false],
    ["user not admin", true],
    ["userisself", true],
    ["user is lumaro", false],
    ["user is in-program", true],
    ["in-program check false", false],
    ["user group includes [coaches, staff]", true],
    ["user group excludes [staff]", true],
    ["user group is coaches", true],
    ["user group is", false],
    ["user label includes [vip]", true],
    ["user membership exists", true],
    ["user membership not silver", true],
    ["user program includes [running]", true],
    ["user program includes [fresh]", false],
    ["user active program exists", true],
    ["user active program includes [fresh]", true],
    ["user active program includes [soon]", false],
    ["user active program-group includes [running-group]", true],
    ["user active program includes", false],
    ["user active program excludes", true],
    ["values.count is 3", true],
    ["values.count not 3", false],
    ["values.count >= 3", true],
    ["values.name is 'bob'", true],
    ["values.name == 'bob'", false],
    ["values.name != 'bob'", true],
    ["values.deep.0.x > 4", true],
    ["values.zero exists", true],
    ["values.zero empty", true],
    ["values.none exists or values.missing exists", false],
    ["values.missing undefined", true],
    ["1 in values.list and a in values.list", true],
    ["1 in ['1']", false],
    ["test in [hey, ok, test]", true],
    ["b in [a, values.list]", false],
    ["a in [b, values.list]", true],
    ["x !in []", true],
    ["profile.age > 30", true],
    ["profile.role is 'user'", true],
    ["profile.missing < 30", false],
    ["#attachments count == 2", true],
    ["2020-08-01 is past", true],
    ["2020-08-01 is future", false],
    ["#now is today", true],
    ["2020-08-01 < #now", true],
    ["#platform is any", true],
    ["#version >= 3.0.0", true],
    ["#version > 3.0.", true],
    ["version == development", false],
    ["#random 1 / 0", true],
    ["#random 5/5", true],
    ["true is 'true'", true],
    ['"true"', true],
    ["(3 is 3) and (1 not 1 or 2 is 2)", true],
    ["1 is 1 or 1 is 1 and 1 is 2", false],
    ["user is admim", false],
  ])("%s → %s", (rule, holds) => {
    expect(RuleEngine.runWithErrors(rule || "  ", context)).toEqual({ result: holds, wasError: false });
  });

  test("a time of day compares with now", () => {
    vi.useFakeTimers({ now: new Date(2024, 4, 6, 15, 59, 30) });
    expect(RuleEngine.run("#now < 16:00", {})).toBe(true);
    expect(RuleEngine.run("#now == 15:59", {})).toBe(true);
    vi.setSystemTime(new Date(2024, 4, 6, 16, 1));
    expect(RuleEngine.run("#now < 16:00", {})).toBe(false);
  });

  test("platform terms read the platform", () => {
    vi.spyOn(Platform, "isIOS", "get").mockReturnValue(true);
    expect(RuleEngine.run("#platform is ios", {})).toBe(true);
  });

  test.each([
    "user is administrator",
    "values.x",
    "values.x > 3.5",
    "#version > 10.0.0",
    "'true'",
    "x in values.name",
    "2024-13-45 is past",
    "(".repeat(100_000),
  ])("%.40s fails: it holds not, and the log tells", (rule) => {
    const { result, wasError, error } = RuleEngine.runWithErrors(rule, context);
    expect({ result, wasError }).toEqual({ result: false, wasError: true });
    expect(Log.log.at(-1)).toBe(`(e) Rule [${rule}] had error :: ${error}`);
  });

  test("a missing rule holds, and the tester is told why", () => {
    expect(RuleEngine.run(undefined, {})).toBe(true);
    expect(RuleEngine.runWithErrors("", {})).toEqual({
      result: true,
      wasError: true,
      error: "No rule was provided",
    });
    expect(RuleEngine.processRules([{ rule: "" }, { rule: "values.n > 1" }], { n: 2 })).toBe(true);
    expect(RuleEngine.processRules([{ rule: "values.n > 1" }], { n: 1 })).toBe(false);
  });

  test("a syntax error says what was expected where", () => {
    const parse = () => ConditionParser.parse("user is self and\nuser is admin x", { filename: "menu" });
    RuleEngine.run("true", context);
    expect(parse).toThrow(
      expect.objectContaining({
        name: "SyntaxError",
        message: 'Expected "and", "or" or end of input but "x" found.',
        found: "x",
        expected: [
          { type: "literal", text: "and", ignoreCase: false },
          { type: "literal", text: "or", ignoreCase: false },
          { type: "end" },
        ],
        location: {
          start: { offset: 31, line: 2, column: 15 },
          end: { offset: 32, line: 2, column: 16 },
          filename: "menu",
        },
      }),
    );
    expect(() => ConditionParser.parse("true", { startRule: "Term" })).toThrow(
      `Can't start parsing from rule "Term".`,
    );
  });
});

describe("conditions with values still on their way", () => {
  const stored: Record<string, unknown> = { steps: 0, level: 4, tags: ["a"] };
  const get = vi.fn();
  beforeEach(() => {
    get.mockReset().mockImplementation(async (query: string) => {
      const text = JSON.stringify(stored[query.split("$.")[1]!]);
      return { data: { dataStore: { entries: text === undefined ? [] : [{ text }] } } };
    });
    vi.spyOn(DataStoreService.prototype, "getPart").mockImplementation(get);
  });

  test.each([
    ["user.level exists", true],
    ["user.level > 5", false],
    ["user.level >= 4 and user.steps is 0", true],
    ["user.missing exists or user.level is 5", false],
    ["user is self and user.missing exists", false],
    ["(user.missing exists) or (user.steps empty)", true],
    ["a in user.tags", true],
    ["a in user.missing", false],
    ["values.count is 3 and dispatch.attachments exists", true],
    ["profile.email is 'me@example.com'", true],
  ])("%s → %s", async (rule, holds) => {
    expect(await RuleEngine.run(rule, context, true)).toBe(holds);
  });

  test("each value is asked for once, and what needs none is answered at once", async () => {
    await RuleEngine.run("user.level >= 4", context, true);
    expect(get).toHaveBeenCalledTimes(1);
    expect(RuleEngine.run("user is self", context, true)).toBe(true);
  });

  test("a failed read fails the answer", async () => {
    get.mockRejectedValue(new Error("offline"));
    await expect(RuleEngine.run("true or user.level exists", context, true)).rejects.toThrow("offline");
  });
});

const fragments = fc.constantFrom(
  ..."user is not admin group includes [ ] ( ) , and or values.x 'a' 3 #now 16:00 2020-01-01 in !in exists >= < == #version 3.0.0 random / # ' \" . -".split(
    " ",
  ),
  " ",
);

test("random texts neither crash nor hang the engine", () => {
  const text = fc.oneof(
    fc.string(),
    fc.array(fragments, { maxLength: 60 }).map((parts) => parts.join(" ")),
  );
  fc.assert(
    fc.property(text, (rule) => typeof RuleEngine.run(rule, context) === "boolean"),
    { numRuns: 3000 },
  );
  for (const part of ["(", "[a,", "a is ", "a in [", "'", "1 is 1 and ", "((a is ", " "]) {
    RuleEngine.run(part.repeat(3000), context);
  }
});
