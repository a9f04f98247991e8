import { beforeEach, expect, test, vi } from "vitest";
import { activeForDate, calcMetaData, calcWeek, weekFromDate } from "../../core/programs/programDays";
import { programForDate } from "../../core/programs/programInfo";
import { UnlockSchedule } from "../../core/programs/UnlockSchedule";
import { AppContext } from "../../core/server/AppContext";
import { dayjs } from "../../core/support/dates/dates";
import { Dispatch } from "../../dispatch/record/Dispatch";
import { LocalDispatches } from "../../dispatch/service/LocalDispatches";
import { covers } from "../calendar/ProgramCalendarMonth";
import { photoPanels } from "../photos/photoPanels";
import { buildListForPeriod } from "./programTally";
import { groupedTasks, shownCount, singleTasks } from "./programTasks";

beforeEach(() => {
  vi.useFakeTimers({ now: new Date(2024, 2, 29, 15) });
});

// The clocks change on 31 March in Europe, and the year turns within the second program.
test.each([
  { start: "2024-03-25", date: "2024-03-31", day: 7, week: 1, consoleWeek: 2, covered: "ymdc" },
  { start: "2024-03-25", date: "2024-04-01", day: 8, week: 2, consoleWeek: 2, covered: "ymdc" },
  { start: "2024-03-25", date: "2024-03-21", day: -3, week: undefined, consoleWeek: 1, covered: "m" },
  { start: "2024-12-25", date: "2025-01-03", day: 10, week: 2, consoleWeek: 2, covered: "ymdc" },
  { start: "2024-12-25", date: "2025-01-08", day: 15, week: undefined, consoleWeek: 3, covered: "dc" },
  { start: "2024-12-25", date: "2025-01-09", day: 16, week: undefined, consoleWeek: 3, covered: "" },
])("$date in a program of 14 days from $start", ({ start, date, day, week, consoleWeek, covered }) => {
  const program = { id: "p", startDate: start, duration: 14 };
  expect(calcMetaData(program, date).todayIs).toBe(day);
  expect(weekFromDate(program, date)).toBe(week);
  expect(calcWeek(start, date)).toBe(consoleWeek);
  const answers = [
    activeForDate([program], false, date).length > 0 && "y",
    calcMetaData(program, date).active && "m",
    programForDate([program], date) && "d",
    covers(program, dayjs(date)) && "c",
  ];
  expect(answers.filter(Boolean).join("")).toBe(covered);
});

test("a day belongs to the program that runs on it, before one that has just ended", () => {
  const ended = { id: "ended", startDate: "2024-03-01", duration: 28 };
  const next = { id: "next", startDate: "2024-03-29", duration: 28 };
  expect(programForDate([ended, next], "2024-03-29")).toBe(next);
  expect(programForDate([ended], "2024-03-29")).toBe(ended);
});

test.each([
  { rule: "period:P1D", date: "2024-03-30", open: true },
  { rule: "period:P1D", date: "2024-03-31", open: false, days: 0 },
  { rule: "match:YYYY-WW", date: "2024-03-31", open: true },
  { rule: "match:YYYY-WW", date: "2024-04-01", open: false, days: 2 },
  { rule: "match:YYYY-WW", date: "2024-04-03", open: false, days: 2 },
  { rule: "match:YYYY-MM-DD", date: "2024-03-31", open: false, days: 1 },
  { rule: "match:YYYY", date: "2025-03-01", open: false, days: 277 },
  { rule: "someday", date: "2025-01-01", open: true },
])("$rule: $date is open: $open", ({ rule, date, open, days }) => {
  expect(UnlockSchedule.isIncluded(rule, date)).toBe(open);
  if (!open) expect(UnlockSchedule.daysToUnlock(rule, date)).toBe(days);
});

const entry = (when: string, trackerId = "t") => Object.assign(new Dispatch(), { id: when, when, trackerId });
const variants = [
  { handle: "daily", filter: "t" },
  { handle: "weekly", filter: ["t"], dateMatch: "YYYY-WW" },
  { handle: "opening", tracker: "t" },
  { handle: "locked", filter: "t", lock: "period:P0D" },
];
const marks = (tasks: ReturnType<typeof singleTasks>) =>
  tasks.map((task) => task.marks.map(({ status }) => status));

test("tasks are done by the entries of their day or week, and locked until their time", () => {
  const scope = { variants, dispatches: [entry("2024-03-26"), entry("2024-03-29")], date: "2024-03-28" };
  const items = [{ variant: "daily" }, { variant: "weekly", count: 3 }, null, { variant: "locked" }];
  expect(marks(singleTasks(items, scope))).toEqual([["new"], ["complete"], ["new"]]);
  expect(marks(singleTasks([{ variant: "opening" }], { ...scope, date: "2024-03-29" }))).toEqual([["new"]]);
  expect(marks(groupedTasks(items.slice(1, 2), scope))).toEqual([["complete", "complete", "new"]]);
  expect(marks(groupedTasks(items.slice(0, 1), scope, shownCount))).toEqual([["new"]]);
  expect(marks(singleTasks([{ variant: "locked" }], { ...scope, date: "2024-03-30" }))).toEqual([["lock"]]);
});

test("before the day's entries are known, what was written here is done, and nothing is still to be done", () => {
  AppContext.profile = { id: "me" };
  const written = Object.assign(entry("2024-03-28"), { userId: "me" });
  vi.spyOn(LocalDispatches, "missingIn").mockReturnValue([written]);
  const items = [{ variant: "daily" }, { variant: "opening" }];
  expect(marks(singleTasks(items, { variants, date: "2024-03-28" }))).toEqual([["complete"], ["unknown"]]);
});

test("a month begins on its first day, also where that is in the last week of the year before", () => {
  const monthly = [{ handle: "monthly", filter: ["t"], dateMatch: "GGGG-MM" }];
  const on = (date: string, done: string) =>
    marks(singleTasks([{ variant: "monthly" }], { variants: monthly, dispatches: [entry(done)], date }));
  expect(on("2027-01-04", "2027-01-02")).toEqual([["complete"]]);
  expect(on("2027-01-02", "2026-01-15")).toEqual([["new"]]);
});

test("a week stays one week when the year turns", () => {
  vi.setSystemTime(new Date(2024, 11, 30, 12));
  const scope = { variants, dispatches: [entry("2024-12-30")], date: "2025-01-01" };
  expect(marks(singleTasks([{ variant: "weekly" }], scope))).toEqual([["complete"]]);
  expect(UnlockSchedule.isIncluded("match:YYYY-WW", "2025-01-05")).toBe(true);
  expect(UnlockSchedule.isIncluded("match:YYYY-WW", "2025-01-06")).toBe(false);
});

test("the tally of a week counts the tasks of each day and the entries that complete them", () => {
  const program = {
    id: "p",
    startDate: "2024-03-25",
    duration: 14,
    meta: calcMetaData({ startDate: "2024-03-25", duration: 14 }),
    jsonBase: { variants, days: Array.from({ length: 14 }, () => ({ single: [{ variant: "daily" }] })) },
  };
  const tally = buildListForPeriod(program, [entry("2024-03-30")], dayjs("2024-03-29"), 2);
  expect(tally.map(({ day, count, completed }) => [day, count, completed])).toEqual([
    ["2024-03-30", 1, 1],
    ["2024-03-31", 1, 0],
  ]);
});

test("a new photo lands in the panel of its own week, also when the program starts on a Sunday", () => {
  const program = { startDate: "2024-03-24", duration: 14 };
  const panels = photoPanels(program, [], "photo").filter(({ title }) => title.startsWith("Week"));
  expect(panels.map(({ date }) => date)).toEqual(["2024-03-24", "2024-03-31"]);
  const dispatches = panels.map(({ date }) => entry(date!));
  const filled = photoPanels(program, dispatches, "photo").filter(({ title }) => title.startsWith("Week"));
  expect(filled.map(({ dispatch }) => dispatch?.when)).toEqual(["2024-03-24", "2024-03-31"]);
});
