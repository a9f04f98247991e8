/*
 * Checks which country a phone number leads to, and the order of the list.
 */
import { expect, test } from "vitest";
import { CountryCodes } from "./CountryCodes";

// "+1684" is tried as "+1 684" first. With a blank after the 1, only "+1" is read, which gives the
// United States.
test.each([
  ["+1", "United States"],
  ["+1 212 555 0100", "United States"],
  ["+1684 733 1234", "American Samoa"],
  ["+1 684 733 1234", "United States"],
  ["+1268 123", "United States"],
  ["+442079460000", "United Kingdom"],
  ["+61 2 1234", "Australia"],
  ["+7 701", "Russia"],
  ["+3", undefined],
  ["0044 20", undefined],
  ["", undefined],
])("the country of %j is %s", (number, name) => {
  expect(CountryCodes.matchCountry(number)?.name).toBe(name);
});

test("all countries are listed by name", () => {
  expect(CountryCodes.codes).toHaveLength(240);
  expect(CountryCodes.codes[0]?.name).toBe("Afghanistan");
});
