import { expect, test, vi } from "vitest";
import { fromClockTime, hoursOf, rangeOf, toClockTime, toPair, withStart } from "./clockTimes";
import {
  digitPosition,
  digitsBefore,
  durationMask,
  fillMask,
  maskedSeconds,
  settledDigits,
  typedDigits,
} from "./durations";

test.each([
  [9.75, "9:45", "9.75000"],
  [9.5, "9:30", "9.50000"],
  [9.083333333333334, "9:05", "9.08333"],
  [0, "0:00", "0.00000"],
])("%d hours are %s and stored as %s", (hours, time, stored) => {
  expect(toClockTime(hours).format("H:mm")).toBe(time);
  expect(fromClockTime(toClockTime(hours))).toBe(stored);
});

test.each([
  { at: "09:12", given: "now +60", range: "9.33333-10.33333" },
  { at: "09:55", given: "now", range: "10.00000-10.50000" },
  { at: "09:55", given: "22.5-6.5", range: "22.5-6.5" },
])("a range of $given at $at", ({ at, given, range }) => {
  vi.useFakeTimers({ now: new Date(`2026-03-10T${at}:00`) });
  expect(rangeOf(given)).toBe(range);
  expect(toPair(rangeOf(given)!)).toHaveLength(2);
});

test.each([
  { range: "9-16", start: 10, moved: "10.00000-16.00000" },
  { range: "9-16", start: 17, moved: "17.00000-17.50000" },
  { range: "22.5-6.5", start: 23.25, moved: "23.25000-6.50000" },
])("$range with its start moved to $start", ({ range, start, moved }) => {
  expect(withStart(toPair(range)!, toClockTime(start))).toBe(moved);
});

test("the current time", () => {
  vi.useFakeTimers({ now: new Date("2026-03-10T14:07:00") });
  expect(hoursOf("current")).toBe("14.11667");
});

test.each([
  { format: "hh:mm:ss", seconds: 36 * 3600, text: "36 h 00:00" },
  { format: "hh:mm", seconds: 3725, text: "01 h 02" },
  { format: "mm:ss", seconds: 4000, text: "66:40" },
  { format: "hh", seconds: 0, text: "00 h 00:00" },
  { format: "hh:mm", seconds: 120 * 3600, text: "120 h 00" },
])("$seconds seconds as $format", ({ format, seconds, text }) => {
  const { mask, digits } = durationMask(format, seconds);
  expect(fillMask(mask, digits)).toBe(text);
});

/** Types one character after the other, as the entry does it: over what stands behind the caret. */
function type(format: string, keys: string, start = "") {
  const { mask, units } = durationMask(format, 0);
  let text = fillMask(mask, start);
  let caret = 0;
  for (const key of keys) {
    const typed = text.slice(0, caret) + key;
    text = fillMask(mask, typedDigits(typed + text.slice(caret), caret + 1, mask));
    caret = digitPosition(mask, digitsBefore(typed, mask).length);
  }
  return { text, seconds: maskedSeconds(text, units) };
}

test.each([
  { format: "hh:mm:ss", keys: "013000", text: "01 h 30:00", seconds: 5400 },
  { format: "hh:mm:ss", keys: "1", text: "1_ h __:__", seconds: 36_000 },
  { format: "hh:mm:ss", keys: "009999", text: "00 h 99:99", seconds: 6039 },
  { format: "mm:ss", keys: "x07:15", text: "07:15", seconds: 435 },
  { format: "hh:mm", keys: "0:45", text: "00 h 45", seconds: 2700 },
  { format: "hh:mm:ss", keys: "1 h 5:30", text: "01 h 05:30", seconds: 3930 },
])("typing $keys into $format", ({ format, keys, text, seconds }) => {
  expect(type(format, keys)).toEqual({ text, seconds });
});

test("typing goes over the digits behind the caret, deleting leaves a gap", () => {
  expect(type("hh:mm", "2", "0130").text).toBe("21 h 30");
  expect(typedDigits("01 h 0", 5, "99 h 99")).toBe("01_0");
});

test.each([
  ["7_ h __:__", "070000"],
  ["01 h 5_", "0105"],
  ["_1:__", "0100"],
  ["120 h 3_", "12003"],
])("%s that is left half-typed", (text, digits) => {
  expect(settledDigits(text)).toBe(digits);
});
