/*
 * Tries one run against one program of the member's at a time, at the days where the answer
 * changes.
 */
import { expect, test } from "vitest";
import { splitStartDates } from "./splitStartDates";

/**
 * Lasts from 1 to 28 March. Nine days from 20 February put the other program's end edge at 29
 * February; a tenth moves it to 1 March, where it clashes.
 */
const run = { id: "run", startDate: "2024-03-01", duration: 28 };

test.each([
  { when: "ended before", own: { startDate: "2024-02-20", duration: 9 }, group: "offered" },
  { when: "ends on the day before", own: { startDate: "2024-02-20", duration: 10 }, group: "clashing" },
  { when: "begins on the last day", own: { startDate: "2024-03-28", duration: 60 }, group: "clashing" },
  { when: "begins on the day after", own: { startDate: "2024-03-29", duration: 60 }, group: "offered" },
  { when: "goes on all the time", own: { startDate: "2024-01-01", duration: 200 }, group: "offered" },
  { when: "is the run itself", own: run, group: "enrolled" },
] as const)("a run is $group to a member whose program $when", ({ own, group }) => {
  expect(splitStartDates([run], [{ id: "own", ...own }])[group]).toEqual([run]);
});
