import { expect, test } from "vitest";
import { asPhoneNumberString, isPhoneNumber } from "./phoneNumbers";

test.each([
  ["0044 20 7946 0000", "+44 20 7946 0000"],
  ["6175550100", "+1 617 555 0100"],
  ["not a number", "not a number"],
])("the phone number %s is written %s", (text, written) => {
  expect(asPhoneNumberString(text)).toBe(written);
});

test("a French number isn't taken for an American one", () => {
  expect(isPhoneNumber("+1 06 12 34 56 78")).toBe(false);
  expect(isPhoneNumber("+1 415 555 0132")).toBe(true);
});
