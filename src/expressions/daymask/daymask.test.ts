import fc from "fast-check";
import { beforeEach, expect, test, vi } from "vitest";
import { CronMaskMatcher } from "./CronMaskMatcher";
import { CronMaskParser } from "./CronMaskParser";

beforeEach(() => {
  vi.spyOn(console, "error").mockImplementation(() => {});
});

const monday = "2024-01-01";
const saturday = "2024-06-15";

test.each([
  { mask: "", monday: true, saturday: true },
  { mask: "  ", monday: true, saturday: true },
  { mask: "* * * * *", monday: true, saturday: true },
  { mask: "* * * * 1-5", monday: true, saturday: false },
  { mask: "* * * * 6,7", monday: false, saturday: true },
  { mask: "* * 1 * *", monday: true, saturday: false },
  { mask: "* * 1", monday: true, saturday: false },
  { mask: "* * * 0 *", monday: true, saturday: false },
  { mask: "* * * 12 *", monday: false, saturday: false },
  { mask: "0 0 * * *", monday: true, saturday: true },
  { mask: "* * * * 5-1", monday: false, saturday: false },
  { mask: "* * * * * *", monday: true, saturday: true },
  { mask: "* * * * * 3", monday: false, saturday: false },
  { mask: "* * * * 1-5,7", monday: false, saturday: false },
  { mask: "* * * * 1 -5", monday: false, saturday: false },
  { mask: "weekdays", monday: false, saturday: false },
])("the mask “$mask”", ({ mask, ...expected }) => {
  expect(CronMaskMatcher.run(mask, { date: monday })).toBe(expected.monday);
  expect(CronMaskMatcher.run(mask, { date: saturday })).toBe(expected.saturday);
});

test("fields need no space between them", () => {
  expect(CronMaskParser.parse("1-5* 3, 4")).toEqual([
    { kind: "range", low: 1, high: 5, element: "minute" },
    { kind: "*", element: "hour" },
    { kind: "series", ls: [3, 4], element: "dayOfMonth" },
  ]);
});

test("random masks neither crash nor hang", () => {
  const mask = fc.array(fc.constantFrom("*", "1", "12", "-", ",", " ", "x"), { maxLength: 40 });
  fc.assert(fc.property(mask, (parts) => typeof CronMaskMatcher.run(parts.join("")) === "boolean"));
});
