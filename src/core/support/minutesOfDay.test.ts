import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { minutesToMoment, momentToMinutes } from "./minutesOfDay";
import { TimeRanges } from "./TimeRanges";

const zone = process.env.TZ;
beforeEach(() => {
  process.env.TZ = "Europe/Berlin";
});
afterEach(() => {
  process.env.TZ = zone;
});

test.each(["2026-03-29", "2026-10-25", "2026-06-01"])("%s has every time of day", (day) => {
  vi.useFakeTimers({ now: new Date(`${day}T12:00:00`) });
  expect(momentToMinutes(minutesToMoment(150))).toBe(150);
  expect(TimeRanges.range("1.5-2.5")).toBe("1:30-2:30am");
});

test("a day that begins at one o'clock has its noon", () => {
  process.env.TZ = "Africa/Cairo";
  vi.useFakeTimers({ now: new Date("2026-04-24T15:00:00") });
  expect([30, 720].map((minutes) => momentToMinutes(minutesToMoment(minutes)))).toEqual([30, 720]);
});
