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
