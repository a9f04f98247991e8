/*
 * Checks the expression language from three sides: tables of texts with their results or refusals,
 * deeply nested texts that must fail quickly, and random expressions compared with mathjs. Each
 * goes through `compileExpression`, which parses a text once and keeps the function for later
 * scopes. The fixed tables pin down where the language has its own rules, the random ones that it
 * otherwise agrees with mathjs.
 */
import fc from "fast-check";
import * as mathjs from "mathjs/number";
import { describe, expect, test } from "vitest";
import { compileExpression } from "./compileExpression";

const evaluate = (text: string, scope = {}) => compileExpression(text)(scope);

describe("expressions of org documents", () => {
  // `weight` is numeric text, so adding 0.5 gives 73 and not a longer text, while `note` can't be
  // calculated with. `ls` is out of order on purpose of `median`: sorted it is 1, 3, 4, so the
  // middle is 3.
  const scope = {
    values: { score: 7, weight: "72.5", note: "fine", goal: { steps: 10 } },
    ls: [4, 1, 3],
    n: 3,
  };

  // Multiplying without a sign binds tighter than a division, except after a plain fraction: "n /
  // 2 n" is 3 / (2 * 3), but "1/2 n" is half of 3. Comparing a list gives a list: "ls > 2" is
  // true, false, true, which sums to 2.
  test.each([
    ["values.score * 2 + 1", 15],
    ["values.weight + 0.5", 73],
    ["values.goal.steps / 4", 2.5],
    ["isDefined(values.missing) ? values.missing : -1", -1],
    ["isDefined(values.missing) and values.missing > 3", false],
    ["sum(ls) / size(ls) ", 8 / 3],
    ["at(ls, 1) + at(ls, -1) + at(ls, 0) + at(ls, 9)", 7],
    ["max(mean(ls), median(ls), 2)", 3],
    ["1 < n < 5 and not (n == 4)", true],
    ["0.1 + 0.2 == 0.3", true],
    ["n >= 3 ? 'green' : \"red\"", "green"],
    ["n\n + 1", 4],
    ["orders + notable", 3],
    ["2 values.score + 3(n - 1)", 20],
    ["n / 2 n", 0.5],
    ["1/2 n", 1.5],
    ["not zero and zero or mod(7, 4) == 3", true],
    ["round(1.005, 2) + floor(2.78, 1)", 3.71],
    ["sum(ls > 2)", 2],
    ["sum(not (ls < 2 or ls == 4)) + sum(1 < ls < 4)", 2],
    ["sum(2 ls) / size(ls)[1]", 16 / 3],
    ["ls[end] - ls[1]", -1],
    ["sum(none)", 0],
  ])("%s", (text, value) => {
    // `orders` and `notable` begin like the operators "or" and "not" and still have to be read as
    // names. `zero` is text, yet counts as false because `isTrue` goes by its number.
    expect(evaluate(text, { ...scope, orders: 1, notable: 2, zero: "0", none: [] })).toEqual(value);
  });

  test.each([
    "values.constructor.constructor('return 1')()",
    "constructor",
    "values.missing.deeper",
    "ls.constructor[1]",
    "__proto__.x",
    "toString()",
    "import('fs')",
    "evaluate('1')",
    "f(x) = f(x)",
    "n = 4",
    "1:1000000000",
    "values.note * 2",
    "mean([])",
    "ls[4]",
    "ls > 2 ? 1 : 0",
    "(1",
    "",
  ])("refuses %j", (text) => {
    // Compiling and evaluating both happen inside the callback, so an error from either passes:
    // "(1" is no expression, whereas "mean([])" fails only once `ofList` finds nothing to
    // calculate with.
    expect(() => evaluate(text, scope)).toThrow();
  });

  test("no inherited member is in reach", () => {
    // An inherited member reads like a missing one, as undefined without an error; only going
    // deeper from there throws.
    expect(evaluate("values.constructor", scope)).toBeUndefined();
    expect(evaluate("values['__proto__']", scope)).toBeUndefined();
  });

  test.each(["(", "n(", "2(", "n.a(", "not(", "- ", "not ", "n ? ", "n ? 1 : ", "[", "n[", "1/2 n("])(
    "deep nesting of %j doesn't hang",
    (part) => {
      // Compiling alone has to fail. If every open level were read twice, 400 levels would mean 2
      // ** 400 readings.
      expect(() => compileExpression(part.repeat(400))).toThrow();
    },
  );
});

const number = fc.oneof(
  fc.integer({ min: 0, max: 50 }).map(String),
  // Without its parentheses, mathjs takes "true / 2 x" for half of x, as it does "1 / 2 x".
  fc.constantFrom("0.5", "2.25", "x", "y", "values.z", "values.typed", "values.none", "(true)"),
);
/**
 * Parts are joined without parentheses, so precedence is compared as well. `number` has to stay
 * first: fast-check falls back on the first alternative as nesting grows, and shrinks failures
 * towards it.
 */
const expression = fc.letrec<{ text: string }>((part) => ({
  text: fc.oneof(
    { depthSize: "small", withCrossShrink: true },
    number,
    fc
      .tuple(part("text"), fc.constantFrom("+", "-", "*", "/", "%", "mod", "^"), part("text"))
      .map((p) => p.join(" ")),
    fc
      .tuple(
        part("text"),
        fc.constantFrom("<", "<=", ">", ">=", "==", "!=", "and", "or", "xor"),
        part("text"),
      )
      .map((p) => p.join(" ")),
    part("text").map((text) => `-${text}`),
    part("text").map((text) => `not ${text}`),
    part("text").map((text) => `(${text})`),
    fc
      .tuple(
        fc.constantFrom("2", "1/2", "x / 3", "x"),
        fc.constantFrom("x", "values.z", "(y + 2)", "sqrt(x)"),
      )
      .map((p) => p.join(" ")),
    fc.tuple(part("text"), part("text")).map(([a, b]) => `(${a}) (${b})`),
    fc.tuple(part("text"), part("text"), part("text")).map(([a, b, c]) => `${a} ? ${b} : ${c}`),
    fc
      .tuple(
        fc.constantFrom("sum", "mean", "max", "min", "median", "std", "prod"),
        part("text"),
        part("text"),
      )
      .map(([name, a, b]) => `${name}(${a}, ${b})`),
    fc
      .tuple(fc.constantFrom("abs", "sqrt", "floor", "ceil", "fix", "sign", "round"), part("text"))
      .map(([name, a]) => `${name}(${a})`),
  ),
})).text;

// Authors know the language from mathjs, so whatever both accept has to mean the same.
test("expressions mean what mathjs makes of them", () => {
  const scope = { x: 3, y: -1.5, values: { z: 8, typed: "7.5", none: "0" } };
  fc.assert(
    fc.property(expression, (text) => {
      let expected: unknown;
      try {
        expected = mathjs.evaluate!(text, { ...scope });
      } catch {
        // What mathjs refuses is not compared. Our own evaluation stands outside the `try`, so
        // refusing what mathjs accepts fails the test.
        return;
      }
      const value = Number(evaluate(text, scope));
      // Keeps the tolerance relative for large results and absolute for small ones: 1e6 may be off
      // by 1e-3, 0.001 by 1e-9.
      const size = Math.max(Math.abs(Number(expected)), 1);
      // Not-a-number and infinite results have to be the same, the others to agree but for rounding.
      if (Number.isFinite(Number(expected)))
        expect(Math.abs(value - Number(expected)) / size).toBeLessThan(1e-9);
      else expect(value).toBe(Number(expected));
    }),
    // The same expressions every time, so that nobody's build fails by chance.
    { numRuns: 3000, seed: 1 },
  );
});
