import { describe, expect, test } from "vitest";
import { setDateLanguage } from "../../core/support/dates/dates";
import { periodKey } from "../../core/support/dates/periodKey";
import { Log } from "../../core/support/Log";
import { ChartCompute } from "./ChartCompute";

const dispatches = [
  {
    when: "2024-01-01",
    userId: "a",
    displayName: "Ann",
    trackerId: "t1",
    userLocationCountry: "NO",
    values: { score: 2 },
  },
  { when: "2024-01-01", userId: "b", displayName: "Bob", trackerId: "t1", values: { score: 5 } },
  {
    when: "2024-01-02",
    userId: "a",
    displayName: "Anna",
    trackerId: "t2",
    userLocationCountry: "NO",
    values: {},
  },
  { when: "2024-02-02", userId: "a", displayName: "Ann", trackerId: "t1", values: { score: 0.1234567 } },
];
const fold = (connection: object, by: object) =>
  new ChartCompute().processConnection({ apply: "sum(ls)", ...connection }, dispatches, by);

describe("folding dispatches", () => {
  test.each([
    ["every dispatch counts 1", {}, 4],
    ["a value of the dispatch, 0 when missing", { pick: "values.score" }, 7.12346],
    ["a constant", { pick: "2" }, 8],
    ["an expression", { pick: "isDefined(values.score) ? values.score * 10 : 1" }, 72.23457],
    ["with a precision", { pick: "values.score", precision: 1 }, 7.1],
    ["a filter counts in time series only", { filter: "t1" }, 4],
    ["a pick that can't be read", { pick: "values.score +" }, undefined],
  ])("%s", (_name, connection, all) => {
    expect(fold(connection, { single: true }).dataAll.values.all).toBe(all);
  });

  test("the answers of a long questionnaire are added up over years", () => {
    const answers = Array.from({ length: 14 }, (_, index) => `values.answer${index}`);
    const values = Object.fromEntries(answers.map((path) => [path.slice(7), 1]));
    const many = Array.from({ length: 20_000 }, () => ({ values }));
    const connection = { pick: answers.join(" + "), apply: "sum(ls)" };
    const folded = new ChartCompute().processConnection(connection, many, { single: true });
    expect(folded.dataAll.values.all).toBe(280_000);
  });

  test("of no dispatches the count is 0", () => {
    const folded = new ChartCompute().processConnection({ apply: "size(ls)" }, [], { single: true });
    expect(folded.dataAll.values).toEqual({ all: 0 });
  });

  test("falls into time buckets, groups and groups of groups", () => {
    const { dataGrouped, names } = fold(
      { pick: "values.score", filter: "t1", state: "result > 3 ? 'high' : 'low'" },
      { timeSeries: "YYYY-MM", groupBy: "$user, $country" },
    );
    expect(names).toEqual({ a: "Ann", b: "Bob" });
    expect(dataGrouped.a).toMatchObject({
      values: { "2024-01": 2, "2024-02": 0.12346 },
      states: { "2024-01": "low" },
      combined: { NO: { values: { "2024-01": 2 } }, "[No value]": { values: { "2024-02": 0.12346 } } },
    });
    expect(dataGrouped.b!.states).toEqual({ "2024-01": "high" });
  });

  test("failures count as 0 and are logged once a group", () => {
    const { dataGrouped } = fold({ apply: "nothing(ls) + 1" }, { single: true, groupBy: "$user" });
    expect(dataGrouped.a!.values).toEqual({ all: 0 });
    expect(Log.log.slice(-2)).toEqual(["(e) Parse error count = 1", "(e) Parse error count = 1"]);
    expect(fold({}, {}).dataAll).toEqual({ values: {}, dispatches: {} });
    expect(Log.log.at(-1)).toBe("(e) Error: No fold mapping");
  });
});

describe("time axis", () => {
  const labels = (spec: string, from: string, to: string, limits = {}) =>
    ChartCompute.labels(spec, from, to, limits)?.map(({ label }) => label);

  test.each([
    { spec: "YYYY-MM-DD", from: "2024-01-03", to: "2024-01-03", shown: ["03 Wed"] },
    { spec: "YYYY-MM-DD;day", from: "2024-01-31", to: "2024-02-02", shown: ["31-We", "Feb", "2-Fr"] },
    { spec: "YYYY-MM-DD;day", from: "2024-02-02", to: "2024-01-31", shown: ["31-We", "Feb", "2-Fr"] },
    { spec: "GGGG-WW;week;P1W", from: "2024-01-03", to: "2024-01-12", shown: ["Jan 3-10", "Jan 10-17"] },
    { spec: "YYYY-MM;MMM;P1M;month", from: "2024-01-31", to: "2024-03-01", shown: ["Jan", "Feb", "Mar"] },
    { spec: "YYYY;YYYY;P0D", from: "2024-01-01", to: "2024-03-01", shown: [] },
    { spec: "YYYY;YYYY;-P1D", from: "2024-01-01", to: "2024-03-01", shown: [] },
    { spec: "YYYY;YYYY;daily", from: "2024-01-01", to: "2024-03-01", shown: [] },
    { spec: "YYYY;YYYY;", from: "2024-01-01", to: "2024-03-01", shown: [] },
    { spec: "YYYY;YYYY;P1D", from: "no date", to: "2024-03-01", shown: [] },
  ])("$spec from $from to $to", ({ spec, from, to, shown }) => {
    expect(labels(spec, from, to)).toEqual(shown);
  });

  test("keeps the last or the first labels", () => {
    expect(labels("D;D", "2024-01-01", "2024-01-30", { takeLast: 7, takeFirst: 2 })).toEqual(["24", "25"]);
    expect(ChartCompute.labels("D", undefined, "2024-01-30")).toBeUndefined();
  });

  test("a step that is far too small shows the newest part of the axis", () => {
    expect(labels("s;HH:mm:ss;PT1S", "2024-01-01", "2024-03-01", { takeLast: 2 })).toEqual([
      "23:59:59",
      "00:00:00",
    ]);
    expect(labels("s;s;PT1S", "2024-01-01", "2024-03-01")).toHaveLength(2000);
  });

  test.each([
    { language: "en", spec: "YYYY-ww;D;P1W;week", from: "2024-12-22", when: "2024-12-29", key: "2025-01" },
    { language: "de", spec: "YYYY-ww;D;P1W;week", from: "2024-12-22", when: "2024-12-29", key: "2024-52" },
    { language: "de", spec: "YYYY-ww;D;P1W;week", from: "2024-12-22", when: "2025-01-02", key: "2025-01" },
    { language: "en", spec: "YYYY-WW;D;P1W;isoWeek", from: "2024-12-22", when: "2024-12-31", key: "2025-01" },
  ])("$when is counted where its week stands on the axis ($language, $spec)", async (week) => {
    await setDateLanguage(week.language);
    const axis = ChartCompute.labels(week.spec, week.from, "2025-01-05")!.map(({ key }) => key);
    expect(axis).toContain(week.key);
    expect(periodKey(week.when, week.spec.slice(0, 7))).toBe(week.key);
    await setDateLanguage("en");
  });

  test("a day without its midnight takes none from the axis", () => {
    const zone = process.env.TZ;
    process.env.TZ = "America/Santiago";
    expect(labels("YYYY-MM-DD;D", "2024-09-07", "2024-09-10")).toEqual(["7", "8", "9", "10"]);
    process.env.TZ = zone;
  });
});

test("colours follow the last expression that holds", () => {
  expect(ChartCompute.backgroundColor({ red: "n > 1", green: "n > 5", blue: "n > 9" }, { n: 7 })).toBe(
    "green",
  );
  const ranges = [
    { range: "n > 1", color: "red" },
    { range: "broken (", color: "blue" },
  ];
  expect(ChartCompute.backgroundColorList(ranges, { n: 7 })).toBe("red");
  expect(ChartCompute.backgroundColorList(ranges, { n: 0 })).toBeUndefined();
  expect(ChartCompute.backgroundToStyle("red")).toEqual({ backgroundColor: "red", color: "black" });
  expect(ChartCompute.backgroundToStyle("red, white")).toEqual({ backgroundColor: "red", color: "white" });
  expect(ChartCompute.backgroundToStyle("")).toBeUndefined();
});
