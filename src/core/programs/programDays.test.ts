import { beforeEach, expect, test, vi } from "vitest";
import { activeForDate, calcMetaData, getActive } from "./programDays";

beforeEach(() => {
  vi.useFakeTimers({ now: new Date(2024, 2, 10, 12) });
});

const program = { id: "p", startDate: "2024-03-10", duration: 10 };

test.each([
  { date: "2024-03-04", day: -5, active: false, runs: false, runsWithLead: false },
  { date: "2024-03-05", day: -4, active: true, runs: false, runsWithLead: true },
  { date: "2024-03-10", day: 1, active: true, runs: true, runsWithLead: true },
  { date: "2024-03-19", day: 10, active: true, runs: true, runsWithLead: true },
  { date: "2024-03-20", day: 11, active: false, runs: false, runsWithLead: false },
])("$date is day $day of a program", ({ date, day, active, runs, runsWithLead }) => {
  expect(calcMetaData(program, date)).toMatchObject({ todayIs: day, active, date });
  expect(activeForDate([program], false, date)).toHaveLength(runs ? 1 : 0);
  expect(activeForDate([program], true, date)).toHaveLength(runsWithLead ? 1 : 0);
});

test("active programs come by priority, with their plans; an unreadable plan leaves its program in the list", () => {
  const programs = Object.freeze([
    { ...program, id: "unranked", baseDocument: "{" },
    { ...program, id: "over", startDate: "2024-01-01", priority: 1 },
    { ...program, id: "second", priority: 5, baseDocument: '{"days":[]}' },
  ]);
  expect(getActive(programs).map(({ id, jsonBase }) => [id, jsonBase])).toEqual([
    ["second", { days: [] }],
    ["unranked", undefined],
  ]);
});

test("a mistake in a plan costs its own place, and the days after it keep their dates", () => {
  const mistaken = {
    days: [7, { title: 1, single: "x", singleTitle: "" }, { single: [{ variant: "a" }] }],
    variants: {},
    stats: [null],
    options: { mode: { query: "", count: 3 } },
  };
  const [read] = getActive([{ ...program, baseDocument: JSON.stringify(mistaken) }]);
  expect(read?.jsonBase).toEqual({
    days: [null, { title: "1" }, { single: [{ variant: "a" }] }],
    stats: [],
    options: { mode: { count: 3 } },
  });
});
