import { expect, test } from "vitest";
import { formatNumber, typedNumber } from "./numbers";

test.each([
  { value: 12345.678, pattern: "0,0.00", text: "12,345.68" },
  { value: Number.POSITIVE_INFINITY, pattern: "0.0", text: "0.0" },
  { value: -1e-7, pattern: "0,0", text: "0" },
  { value: 59.6, pattern: "00:00:00", text: "0:01:00" },
  { value: -125, pattern: "00:00:00", text: "-0:02:05" },
])("$value as $pattern is $text", ({ value, pattern, text }) => {
  expect(formatNumber(value, pattern)).toBe(text);
});

test.each([
  { text: "70.5", number: 70.5 },
  { text: "70,5", number: 70.5 },
  { text: "0,125", number: 0.125 },
  { text: "1.234,5", number: 1234.5 },
  { text: "1,234", number: 1234 },
  { text: "1,234", language: "de", number: 1.234 },
  { text: "1,234.5", language: "de", number: 1234.5 },
  { text: "12 345,6", number: 12345.6 },
  { text: "-12,345,678.9", number: -12345678.9 },
  { text: "٣٫٥", number: 3.5 },
  { text: "", number: 0 },
  { text: "1,2,3", number: Number.NaN },
  { text: "1.2.2026", number: Number.NaN },
  { text: "10 km", number: Number.NaN },
])('"$text" typed in $language is $number', ({ text, language = "en", number }) => {
  expect(typedNumber(text, language)).toBe(number);
});
