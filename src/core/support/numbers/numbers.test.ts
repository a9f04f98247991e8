import { afterEach, expect, test, vi } from "vitest";
import { LanguageService } from "../../start/LanguageService";
import { spokenLanguage } from "../platform/spokenLanguage";
import { formatNumber, meaningOf, settledNumber, storedNumber, typeableNumber, typedNumber } from "./numbers";

afterEach(() => {
  spokenLanguage.code = "en";
  vi.restoreAllMocks();
});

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
  ["de", "1.200", "1200"],
  ["en", "1,200", "1200"],
  ["de", "1,200", "1.2"],
  ["en", "1.200", "1.2"],
  ["de", "1.234,5", "1234.5"],
  ["en", "1.234,5", "1234.5"],
  ["de", "0.125", "0.125"],
  ["de", "70,50", "70.50"],
  ["de", ",5", ".5"],
  ["de", "1,", "1"],
  ["sv", "−12 345,6", "-12345.6"],
  ["en", "-12,345,678.9", "-12345678.9"],
  ["en", "1,20,000.5", "120000.5"],
  ["ar", "٣٫٥", "3.5"],
  ["ja", "１２００", "1200"],
  ...["007", "120/80", "120 80", "10 km", "1,2,3", "1.2.2026", "12345678901234567890", ""].map((text) => [
    "de",
    text,
    text,
  ]),
])('in %s, "%s" is stored as "%s"', (language, typed, stored) => {
  spokenLanguage.code = language;
  expect(settledNumber(typed)).toBe(stored);
});

test.each(LanguageService.langs)("in %s, a number is read as it is written, in all digits", (language) => {
  spokenLanguage.code = language;
  for (const digits of ["latn", "arab", "deva", "thai", "fullwide", "mymr", "beng"]) {
    for (const number of [0.5, -12.25, 1500, 1234567.5]) {
      const text = new Intl.NumberFormat(`${language}-u-nu-${digits}`).format(number);
      expect(Number(typedNumber(text)), text).toBe(number);
      expect(Number(typedNumber(typeableNumber(String(number))))).toBe(number);
    }
  }
});

test.each([
  ["de", "1.500", "1500", "= 1500"],
  ["en", "1.500", "1.5", "= 1.5"],
  ["en", "1.125", "1.125", "≈ 1.13"],
  ["de", "1.500 min", "1500", "= 1500"],
  ["de", "70,5MIN", "70.5", undefined],
  ["ja", "７０ｍｉｎ", "70", undefined],
  ["ar", "٣،٥", "3.5", undefined],
  ["en", "१५००", "1500", undefined],
  ["en", "", "", undefined],
  ["en", "120/80", undefined, undefined],
  ["en", "10 km", undefined, undefined],
  ["en", "min", undefined, undefined],
])('in %s, "%s" in a field for minutes is %s', (language, text, stored, meaning) => {
  spokenLanguage.code = language;
  expect(typedNumber(text, "min")).toBe(stored);
  expect(meaningOf(text, "min")).toBe(meaning);
});

test("until somebody has chosen a language, the browser's says what a mark means", () => {
  vi.spyOn(navigator, "languages", "get").mockReturnValue(["de-DE", "en"]);
  expect(typedNumber("1.500")).toBe("1500");
  LanguageService.choose("en");
  expect(typedNumber("1.500")).toBe("1.5");
  // The client speaks it from the next start on.
  LanguageService.choose("de");
  expect(typedNumber("1.500")).toBe("1500");
  localStorage.clear();
});

test("a browser without a language has the client's", () => {
  vi.spyOn(navigator, "languages", "get").mockReturnValue(["C"]);
  expect(typedNumber("1.5")).toBe("1.5");
});

test("where people of one language write decimals differently, the device's region counts", () => {
  spokenLanguage.code = "es";
  expect(settledNumber("1.200")).toBe("1200");
  vi.spyOn(navigator, "languages", "get").mockReturnValue(["en-US", "es-MX"]);
  expect(settledNumber("1.200")).toBe("1.2");
});

test.each([
  ["70.5", 70.5, "70,5"],
  ["10.000", 10, "10"],
  ["70,5", 70.5, "70,5"],
  ["0,125", 0.125, "0,125"],
  ["1,200", 1200, "1200"],
  ["1.234,5", 1234.5, "1234,5"],
  ["10 km", Number.NaN, "10 km"],
  ["", 0, ""],
])('the stored text "%s" is %d, and "%s" to a German who changes it', (stored, number, typeable) => {
  spokenLanguage.code = "de";
  expect(storedNumber(stored)).toBe(number);
  expect(typeableNumber(stored)).toBe(typeable);
});

test("a number reads as people write it in their language, whatever its pattern is written in", () => {
  spokenLanguage.code = "de";
  expect([formatNumber(1234.5, "0,0.00"), formatNumber(75, "00:00:00"), formatNumber(1536, "0.0 b")]).toEqual(
    ["1.234,50", "0:01:15", "1,5 KB"],
  );
  spokenLanguage.code = "en";
});
