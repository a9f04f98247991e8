import { expect, test } from "vitest";
import { isMeaningful } from "./isMeaningful";

test.each([
  ["user is admin or user group includes [coaches]", true],
  ["values.sport is rowing and values.count >= 3", true],
  ["rowing in values.sports", true],
  ["user not in-program", true],
  ["#now > 16:00", true],
  ["#platform is web and #version >= 3.0.0", true],
  ["rowing is values.sport", true],
  ["user is admn", false],
  ["user is administrator", false],
  ["platform is web", false],
  ["count >= 3", false],
  ["user group includes coaches", false],
])("%s can be answered: %s", (condition, isKnown) => {
  expect(isMeaningful(condition)).toBe(isKnown);
});
