import { expect, test } from "vitest";
import { dayjs } from "../../core/support/dates/dates";
import { isActiveAvailability } from "./isActiveAvailability";
import { emptyWindow, moveWindow, readWindow, type WindowEdge, windowExpression } from "./weekWindow";

test.each(["2:9:00-4:12:30", "0:0:00-6:24:00", "1:9:15-5:17:05"])("%s reads as it was written", (text) => {
  expect(windowExpression(readWindow(text)!)).toBe(text);
});

test.each(["", "1:9-5:17", "1:9:00", "Monday", "a:b:c-d:e:f"])("%j is no window", (text) => {
  expect(readWindow(text)).toBeUndefined();
});

test.each<[WindowEdge, { days?: number; hours?: number }, string]>([
  ["top", { hours: -1.5 }, "2:7:30-4:12:30"],
  ["top", { hours: 9 }, "2:12:00-4:12:30"],
  ["bottom", { hours: 40 }, "2:9:00-4:24:00"],
  ["left", { days: -5 }, "0:9:00-4:12:30"],
  ["right", { days: -5 }, "2:9:00-2:12:30"],
  ["all", { days: 5, hours: -20 }, "4:0:00-6:3:30"],
])("moving %s by %j stays in the week", (edge, by, expected) => {
  expect(windowExpression(moveWindow(readWindow("2:9:00-4:12:30")!, edge, by))).toBe(expected);
});

test.each([
  ["2026-12-23T14:20", "3:13:30-3:13:30"],
  ["2026-12-27T00:10", "0:0:00-0:0:00"],
])("a new window at %s has no hours", (now, expected) => {
  expect(windowExpression(emptyWindow(dayjs(now)))).toBe(expected);
});

test("an empty window at midnight begins no earlier", () => {
  expect(moveWindow(emptyWindow(dayjs("2026-12-27T00:10")), "top", { hours: 0.5 }).startHour).toBe(0);
});

test.each([
  ["without a period", { status: "active" }, true],
  ["retired", { status: "retired" }, false],
  ["with an end only", { periodEnd: "2027-01-20" }, true],
  ["from tomorrow on", { periodStart: "2026-12-24", periodEnd: "2027-01-20" }, true],
  ["on its last day", { periodStart: "2026-12-01", periodEnd: "2026-12-23" }, true],
  ["that is over", { periodStart: "2026-12-01", periodEnd: "2026-12-22" }, false],
])("a window %s", (_when, record, expected) => {
  const availability = { periodStart: null, periodEnd: null, ...record };
  expect(isActiveAvailability(availability as never, dayjs("2026-12-23T12:00"))).toBe(expected);
});
