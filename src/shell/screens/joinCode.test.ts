import { expect, test } from "vitest";
import { normalizeJoinCode } from "./joinCode";

test.each([
  ["ab-c 12é", "ABC12E"],
  ["__x_y__", "XY"],
  ["straße", "STRASSE"],
  ["ｒｕｎ ٢٠２6", "RUN2026"],
])("%s is the code %s", (typed, code) => {
  expect(normalizeJoinCode(typed)).toBe(code);
});
