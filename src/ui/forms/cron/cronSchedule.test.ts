import { expect, test } from "vitest";
import { cronOf, readCron } from "./cronSchedule";

test.each([
  ["0 8 * * *", { every: "day", time: 480 }],
  ["30 17 * * 1,3,0", { every: "week", time: 1050, days: 0b1000101 }],
  ["5 0 15 * *", { every: "month", time: 5, day: 15 }],
  ["15 * * * *", { every: "hour", time: 495 }],
])("%j is read and written alike", (text, schedule) => {
  expect(readCron(text)).toMatchObject(schedule);
  expect(cronOf(readCron(text)!)).toBe(text);
});

test("a range of weekdays is read, too; what says more stays a text", () => {
  expect(readCron("0 8 * * 1-5")).toMatchObject({ every: "week", days: 0b11111 });
  for (const text of [
    "",
    "*/5 * * * *",
    "0 8,20 * * *",
    "0 8 1 * 1",
    "0 8 31 * *",
    "0 8 * 6 *",
    "0 8 * * MON",
    "0 24 * * *",
    "0 8 * * 5-1",
  ])
    expect(readCron(text)).toBeUndefined();
});
