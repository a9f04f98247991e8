import { expect, test } from "vitest";
import { dayjs, machineFormat } from "../../core/support/dates/dates";
import { dateLabel, stepDate } from "./dateSteps";

test.each([
  ["2024-01-31", 1, "jumpMonth", undefined, "2024-02-01"],
  ["2024-01-31", -1, "jumpMonth", undefined, "2023-12-01"],
  ["2024-06-30", 1, "jumpMonth", "week", "2024-08-01"],
  ["2024-06-30", -1, "jumpMonth", "week", "2024-06-01"],
  ["2024-05-15", 1, "week", "isoWeek", "2024-05-20"],
  ["2024-05-15", -1, undefined, undefined, "2024-05-14"],
] as const)("from %s by %i %s", (from, step, duration, align, to) => {
  expect(machineFormat(stepDate(dayjs(from), step, duration, align))).toBe(to);
});

test("a week over two months is named by its start or by its end", () => {
  const date = dayjs("2024-01-30");
  expect(dateLabel(date, "week")).toBe("Jan 2024");
  expect(dateLabel(date, "weekMonth")).toBe("Feb 2024");
  expect(dateLabel(date)).toBe("Tue January 30");
});
