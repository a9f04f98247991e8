/*
 * Pins the conversions between metric and imperial, the texts made from them and the reading of
 * typed amounts.
 */
import { expect, test } from "vitest";
import { length, typedAmount, weight } from "./units";

test("weights", () => {
  // 150 × 0.453592 is exactly 68.0388; the longer factor 0.45359237, rounded to four places, would
  // give 68.0389.
  expect(weight.imperialToMetric(150)).toBe(68.0388);
  expect(weight.toUnit(80, "imperial", 1)).toBe("176.4 LBS");
  expect(weight.toUnit(80, "metric", 0)).toBe("80 KG");
});

test("lengths", () => {
  expect(length.metricToImperial(180)).toEqual([5, 11, 71]);
  // Feet, inches, then total inches. 182 / 2.54 is about 71.65, so the total is rounded to 72
  // before it is split; rounding only the inches would give 5 feet 12.
  expect(length.metricToImperial(182)).toEqual([6, 0, 72]);
  expect(length.imperialToMetric(5, 11)).toBe(180.34);
  expect(length.toUnit(180, "imperial", 1)).toBe("5 FT 11 IN");
  expect(length.toUnit(180, "metric", 1)).toBe("180 CM");
});

test.each([
  ["1,5", 1.5],
  ["70.5 kg", 70.5],
  ["-3", 0],
  ["abc", undefined],
  ["", undefined],
])("%j is typed as %s", (text, amount) => {
  // Comma and point both work as decimal sign and a unit may follow. A negative number becomes 0,
  // while text without a number is `undefined`, which keeps "nothing typed" apart from zero.
  expect(typedAmount(text, "KG")).toBe(amount);
});
