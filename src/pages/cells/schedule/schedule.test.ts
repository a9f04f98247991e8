/*
 * Checks how a day's slots come about and are shown: which activity answers which slot, what the
 * editor starts with, which day a pattern finds, and how differences and bars are worked out. Most
 * tests build their records with one helper, and several share a plan for 31 March 2024.
 * Components are called as plain functions, without a renderer.
 */
import { expect, test } from "vitest";
import { Dispatch } from "../../../dispatch/record/Dispatch";
import { activityOptions } from "./activityOptions";
import { ScheduleEntries, type ScheduleEntry, type ScheduleSlot } from "./ScheduleEntries";
import ScheduleFixedList from "./ScheduleFixedList";
import { ScheduleMatcher } from "./ScheduleMatcher";
import ScheduleTimelineBars from "./ScheduleTimelineBars";
import { startDifference, statusIcon } from "./slotTexts";

const run: ScheduleEntry = { attribute: "run", title: "Run", color: "#00ff00" };
const rest: ScheduleEntry = { attribute: "rest", title: "Rest", color: "#0000ff" };

/**
 * Values travel as a JSON string, as in the transport format. createdAt decides only between
 * activities that fit the same slot.
 */
const dispatch = (id: string, values: object, createdAt = "2024-03-31T05:00:00Z") =>
  Dispatch.fromTransport({ id, createdAt, when: "2024-03-31", data: JSON.stringify(values) });

/**
 * run-dynamic-12 begins with run-dynamic-1, so the memos show that each key takes only its own.
 * The memo keys don't end in a number and make no slots.
 */
const plan = dispatch("plan", {
  run: "7-8",
  "run-dynamic-1": "18-19",
  "run-dynamic-1_memo": "easy",
  "run-dynamic-12": "21-22",
  "run-dynamic-12_memo": "late",
  rest: "9-12",
});

const summary = (slots: ScheduleSlot[]) =>
  slots.map(({ start, mapping, dispatch: done, data }) => [start, mapping, done?.id, data?.memo]);

test("each activity answers the slot that it was done for, the oldest first, and the others stand alone", () => {
  const evening = { activity: "run", mapping: "run-dynamic-1", scheduled: "18-19" };
  // "again" is listed before "first" but was created later, so "first" gets the evening slot.
  // "replanned" was done for 6-7 while the plan now says 7-8, and "unlisted" names an activity
  // that the schedule lacks, so it is dropped.
  const activities = [
    dispatch("again", { ...evening, actual: "20-21" }, "2024-03-31T21:00:00Z"),
    dispatch("first", { ...evening, actual: "18.5-19.5" }, "2024-03-31T19:00:00Z"),
    dispatch("replanned", { activity: "run", scheduled: "6-7", actual: "6-7" }),
    dispatch("unlisted", { activity: "swim", actual: "5-6" }),
    dispatch("without hours", { activity: "rest", scheduled: "9-12" }),
  ];
  // Actual hours go before planned ones in the order, so the evening run stands at 18.5 and not at
  // 18. Slots without a mapping are the ones that answer nothing in the plan.
  expect(summary(ScheduleEntries.entries([run, rest], activities, plan))).toEqual([
    [6, undefined, "replanned", undefined],
    [7, "run", undefined, undefined],
    [9, "rest", "without hours", undefined],
    [18.5, "run-dynamic-1", "first", "easy"],
    [20, undefined, "again", undefined],
    [21, "run-dynamic-12", undefined, "late"],
  ]);
});

// In the last row the planned hours go to "actual" in place of "scheduled". Without scheduled
// hours the activity doesn't equal the planned 7-8, so the slot stays open.
test.each([
  { page: "says nothing of it", hours: { scheduled: "7-8" }, done: "done" },
  { page: "names none", $range: [], hours: { scheduled: "7-8" }, done: "done" },
  { page: "has it begin with other hours", $range: ["actual"], hours: { actual: "7-8" }, done: undefined },
])("what is written from a slot, and whether it ticks it off, when the page $page", (row) => {
  const [slot] = ScheduleEntries.entries([run], [], plan);
  const { data } = activityOptions(slot!, new Date(2024, 2, 31), { merge: { $range: row.$range } });
  expect(data).toEqual({ activity: "run", title: "Run", mapping: "run", ...row.hours });
  // Feeds what was written back in as an activity, so both directions have to agree on the keys.
  const [ticked] = ScheduleEntries.entries([run], [dispatch("done", data!)], plan);
  expect(ticked?.dispatch?.id).toBe(row.done);
});

test("a plan is looked for by the day, also where somebody has emptied the pattern", () => {
  const find = (match: string, day: number) =>
    ScheduleMatcher.findMatchingFromList([plan], { match }, new Date(2024, 2, day, 9));
  // The plan is of 31 March: an empty pattern finds it on that day and not on the 30th, a pattern
  // of the month on the 30th too.
  expect([find("", 31), find("", 30), find("YYYY-MM", 30)]).toEqual([[plan], [], [plan]]);
});

test("a fixed line is done on its day, also where somebody has emptied the pattern", () => {
  // The helper sets no handle, and without one a dispatch never ticks a fixed line.
  const water = Object.assign(dispatch("water", {}), { trackerHandle: "water" });
  const done = (day: number) => {
    const fixed = [{ tracker: "water", match: "" }];
    const date = new Date(2024, 2, day, 9);
    // The list calls no hook itself, so it can be called directly and "done" read from the props
    // of its elements.
    return ScheduleFixedList({ fixed, all: [water], date, onAction() {} }).map(({ props }) => props.done);
  };
  expect([done(31), done(30)]).toEqual([[water], [undefined]]);
});

test("a day without a plan shows what was done", () => {
  const activities = [dispatch("done", { activity: "rest", actual: "13-14" })];
  // Without a plan neither side has scheduled hours, and undefined equals undefined, so the
  // activity answers the slot of "rest". "run" has no hours at all and is left out.
  const [slot, ...others] = ScheduleEntries.entries([run, rest], activities);
  expect([slot?.start, slot?.dispatch?.id, others]).toEqual([13, "done", []]);
  expect(statusIcon(slot!)).toBe("fal fa-check");
});

// Only the starts are compared: 8-10 in place of 8-9 reads as no difference. An hour is still
// written as 60m, and 7.6666667 is rounded to 20 minutes early.
test.each([
  ["8-9", "9.5-10.5", "→1.5h"],
  ["8-9", "9-10", "→60m"],
  ["8-9", "7.6666667-9", "←20m"],
  ["8-9", "6-7", "←2h"],
  ["8-9", "8-10", ""],
  [undefined, "8-10", ""],
])("planned for %s and done at %s reads %s", (startPlanned, startActual, text) => {
  // start is 0 in each row, so the text has to come from the two ranges.
  expect(startDifference({ start: 0, startPlanned, startActual })).toBe(text);
});

test("the bar of a day lays overlapping activities one after the other and ends at midnight", () => {
  // Blank stretches are made negative, so that one list of numbers tells them from activities.
  const lengths = (...hours: string[]) =>
    ScheduleTimelineBars.segments(
      hours.map((startPlanned) => ({ ...run, start: 0, startPlanned })),
      "startPlanned",
    ).map(({ color, length }) => (color === ScheduleTimelineBars.Blank ? -length : length));
  // After 8 blank hours and 2 of the first activity, 10 are filled. The second starts at 9, which
  // leaves no blank before it, and its 3 hours end at 13, with 11 left over.
  expect(lengths("8-10", "9-12")).toEqual([-8, 2, 3, -11]);
  // 2 blank and 18 coloured hours fill 20, so the second activity is cut to the 4 that remain.
  expect(lengths("2-20", "18-30")).toEqual([-2, 18, 4]);
  // Done in another order than planned.
  expect(lengths("18-19", "7-8")).toEqual([-7, 1, -10, 1, -5]);
});
