import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { setDateLanguage } from "./dates";
import { atTime, minutesToMoment, momentToMinutes, timeDelta, timeRange } from "./minutesOfDay";
import { spokenLanguage } from "./spokenLanguage";
import { TimeRanges } from "./TimeRanges";

const zone = process.env.TZ;
beforeEach(() => {
  process.env.TZ = "Europe/Berlin";
});
afterEach(() => {
  process.env.TZ = zone;
  vi.useRealTimers();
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

test.each([
  [atTime(0), "Midnight"],
  [atTime(30), "0:30 am"],
  [atTime(720), "Noon"],
  [atTime(750), "12:30 pm"],
  [atTime(1440), "Midnight"],
  [atTime(undefined), undefined],
  [timeRange(0, 720), "Midnight-Noon"],
  [timeRange(540, 720), "9:00 am-Noon"],
  [timeRange(540, 630), "9:00-10:30 am"],
  [timeRange(600, 780), "10:00 am-1:00 pm"],
  [timeDelta(0, 60), "1.00 hrs"],
  [timeDelta(60, 30), "Invalid range"],
])("minutes are written as %s", (written, expected) => {
  expect(written).toBe(expected);
});

test.each([
  ["en", "6:30-7:15 am"],
  ["de", "06:30-07:15"],
  ["ko", "오전 6:30-오전 7:15"],
])("%s has its own clock", async (language, text) => {
  spokenLanguage.code = language;
  await setDateLanguage(language);
  expect(timeRange(390, 435)).toBe(text);
  spokenLanguage.code = "en";
  await setDateLanguage("en");
});
