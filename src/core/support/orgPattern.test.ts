import { expect, test } from "vitest";
import { orgPattern } from "./orgPattern";

test.each([
  "^/[^/]+/wiki(/[^/]+)*$",
  "(chat|stream)/\\d+",
  "(a+)?b",
  "[(+]+(ab)+",
  "\\(a+\\)+",
  "^(?:a|b|c|d|e|f)_?\\d{2}$",
])("%s is what orgs write", (source) => expect(orgPattern(source).source).toBe(new RegExp(source).source));

test.each([
  "(a+)+$",
  "(a|a)*b",
  "((a+)b?)*",
  "([a-z]+){20}",
  "(.?){26};",
  ".*.*.*.*.*.*.*;",
  `${".?".repeat(26)};`,
  `${"(a|a)".repeat(26)};`,
  "(?:(?:x*)y)+",
  "(",
])("%s is refused", (source) => {
  expect(() => orgPattern(source)).toThrow();
});
