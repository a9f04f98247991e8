import { expect, test } from "vitest";
import { CountryCodes } from "../../ui/forms/CountryCodes";
import { startNumber, withCountry, withKey, withoutLast } from "./dialledNumber";

test.each([
  [undefined, "+", undefined],
  [":destination", "+", undefined],
  ["0049 89 555", "+49 89 555", "+49"],
  ["2125550123", "+1 2125550123", "+1"],
  ["+44 20 7946", "+44 20 7946", "+44"],
])("a dialler for %s starts with %s", (destination, shown, dialCode) => {
  const number = startNumber(destination);
  expect(number.shown).toBe(shown);
  expect(number.country?.dialCode).toBe(dialCode);
});

test.each([
  ["0171 5550123", "+49 151 23456701", "+49 171 5550123"],
  ["+0171 5550123", "+49 151 23456701", "+49 171 5550123"],
  ["+49 (0)171 5550123", undefined, "+49 171 5550123"],
  ["+0049 171 5550123", "+49 151 23456701", "+49 171 5550123"],
  ["011 49 171 5550123", "+1 212 555 0100", "+49 171 5550123"],
  ["06 1234567", "+39 06 7654321", "+39 06 123 4567"],
  ["2125550123", "+49 151 23456701", "+49 212 5550123"],
  ["612 345 678", "+34 699 123 456", "+34 612 34 56 78"],
  ["20 12 34 56", "+45 21 23 45 67", "+45 20 12 34 56"],
  ["44 20 7946 0000", "+49 151 23456701", "+44 20 7946 0000"],
  ["2125550123", "+1 617 555 0100", "+1 2125550123"],
])("%s, called from %s, is %s", (destination, own, shown) => {
  expect(startNumber(destination, own).shown).toBe(shown);
});

test("a country is recognised as soon as its code is there, and again after a backspace", () => {
  const short = withKey(startNumber(), "4");
  expect(short.country).toBeUndefined();
  const british = withKey(short, "4");
  expect(british.country?.dialCode).toBe("+44");
  expect(withKey(british, "9").country).toBe(british.country);
  expect(withoutLast(british)).toMatchObject({ shown: "+4", country: undefined });
  expect(withoutLast(startNumber()).shown).toBe("+");
});

test("a chosen country replaces a number that has one, and goes before one that has none", () => {
  const sweden = CountryCodes.codes.find(({ code }) => code === "SE")!;
  expect(withCountry(startNumber("+49 89 555"), sweden).shown).toBe("+46");
  const local = { working: "+0203", shown: "+0203" };
  expect(withCountry(local, sweden)).toMatchObject({ shown: "+46203", country: { dialCode: "+46" } });
});
