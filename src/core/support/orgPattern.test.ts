import { expect, test } from "vitest";
import { orgPattern } from "./orgPattern";

test.each(["^/[^/]+/wiki(/[^/]+)*$", "(chat|stream)/\\d+", "(a+)?b", "[(+]+(ab)+", "\\(a+\\)+"])(
  "%s is what orgs write",
  (source) => expect(orgPattern(source).source).toBe(new RegExp(source).source),
);

test.each(["(a+)+$", "(a|a)*b", "((a+)b?)*", "([a-z]+){20}", "(?:(?:x*)y)+", "("])(
  "%s is refused",
  (source) => {
    expect(() => orgPattern(source)).toThrow();
  },
);
