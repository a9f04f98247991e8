import { expect, test } from "vitest";
import { splitStartDates } from "./splitStartDates";

test.each([
  { when: "ends before", own: ["2024-02-20", 9], group: "offered" },
  { when: "ends on the day before", own: ["2024-02-20", 10], group: "clashing" },
  { when: "begins on the last day", own: ["2024-03-28", 60], group: "clashing" },
  { when: "begins on the day after", own: ["2024-03-29", 60], group: "offered" },
  { when: "goes on all the time", own: ["2024-01-01", 200], group: "offered" },
] as const)("a run is $group to a member whose program $when", ({ own: [startDate, duration], group }) => {
  const run = { id: "run", startDate: "2024-03-01", duration: 28 };
  expect(splitStartDates([run], [{ id: "own", startDate, duration }])[group]).toEqual([run]);
});
