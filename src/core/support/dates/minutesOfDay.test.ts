import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { spokenLanguage } from "../platform/spokenLanguage";
import { setDateLanguage } from "./dates";
import { minutesToMoment, momentToMinutes, timeRange } from "./minutesOfDay";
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
  expect(TimeRanges.range("before noon")).toBe("before noon");
});

test.each([
  { language: "en", ranges: ["10:30pm-6:30am", "1:00-2:15pm", "9:30pm"], minutes: "9:00 am-9:30 pm" },
  { language: "de", ranges: ["22:30-06:30", "13:00-14:15", "21:30"], minutes: "09:00-21:30" },
])("hours in $language", async ({ language, ranges, minutes }) => {
  spokenLanguage.code = language;
  await setDateLanguage(language);
  expect(["22.5-6.5", "13-14.25", "21.5"].map((range) => TimeRanges.range(range))).toEqual(ranges);
  expect(timeRange(540, 1290)).toBe(minutes);
  spokenLanguage.code = "en";
  await setDateLanguage("en");
});

test("a day that begins at one o'clock has its noon", () => {
  process.env.TZ = "Africa/Cairo";
  vi.useFakeTimers({ now: new Date("2026-04-24T15:00:00") });
  expect([30, 720].map((minutes) => momentToMinutes(minutesToMoment(minutes)))).toEqual([30, 720]);
});
