// @vitest-environment node
import { expect, test } from "vitest";
import { nextRun } from "./cron";

test.each([
  { when: "on working days", cron: "0 8 * * 1-5", next: "2024-04-01T06:00:00.000Z" },
  { when: "every quarter of an hour", cron: "*/15 * * * *", next: "2024-03-30T10:15:00.000Z" },
  { when: "on the day the clocks change", cron: "0 9,17 * * 0", next: "2024-03-31T07:00:00.000Z" },
  { when: "on 29 February", cron: "30 2 29 2 *", next: "2028-02-29T01:30:00.000Z" },
  { when: "on a day that never comes", cron: "0 0 31 2 *", next: null },
  { when: "whenever", cron: "now and then", next: null },
])("what runs $when", ({ cron, next }) => {
  expect(nextRun(cron, "Europe/Berlin", new Date("2024-03-30T10:07:00Z"))).toBe(next);
});
