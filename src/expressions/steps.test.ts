/*
 * Checks that evaluation stays bounded, whatever an author writes. Conditions, calculations,
 * templates and series that take too many steps must end with a fallback outcome and an entry in
 * the log. Very long texts that need little work must still get their ordinary answer.
 */
import { expect, test, vi } from "vitest";
import { dayjs } from "../core/support/dates/dates";
import { getPath } from "../core/support/documents/paths";
import { Log } from "../core/support/Log";
import { followsToday } from "../dispatch/service/followsToday";
import { ChartCompute } from "./charts/ChartCompute";
import { RuleEngine } from "./conditions/RuleEngine";
import { compileExpression } from "./math/compileExpression";
import { TemplateRenderer } from "./templates/TemplateRenderer";

const ls = Array.from({ length: 1000 }, (_, index) => index);
const many = Array.from({ length: 100_000 }, (_, index) => index);
const dispatches = ls.map((a) => ({ when: "2026-03-01", values: { a } }));
const fold = (pick: string) =>
  new ChartCompute().processConnection({ pick, apply: "sum(ls)" }, dispatches, { single: true }).dataAll
    .values;

// The repetitions multiply: 5000 sums over `ls` touch 5 million elements, and the template would
// write 200 million characters. The outcome after a fault depends on the caller: false for a
// condition, 0 for a calculation, undefined for a template, no values for a series.
test.each<[what: string, evaluate: () => unknown, outcome: unknown]>([
  ["a condition", () => RuleEngine.run(`${"(a is a) and ".repeat(50_000)}true`, {}), false],
  ["a calculation", () => ChartCompute.compileAndCompute(`${"sum(ls)+".repeat(5000)}1`, { ls }), 0],
  ["a list of lists", () => ChartCompute.compileAndCompute(`[${"ls,".repeat(5000)}ls] + 1`, { ls }), 0],
  [
    "a text of a long list",
    () => ChartCompute.compileAndCompute(`${"equalText(l,1) or ".repeat(5000)}1`, { l: [many] }),
    0,
  ],
  [
    "a look for keys",
    () => RuleEngine.run(`${"values.l empty and ".repeat(5000)}true`, { values: { l: { ...many } } }),
    false,
  ],
  ["a function of a long list", () => ChartCompute.compileAndCompute("mode(ls)", { ls: many }), 0],
  ["a long list in a template", () => TemplateRenderer.run("{many}", {}, { many }), undefined],
  ["a template", () => TemplateRenderer.run("{a}".repeat(5000), {}, { a: "x".repeat(40_000) }), undefined],
  ["a series", () => fold(`${"values.a+".repeat(3000)}1`), {}],
])("%s that takes too long ends with a fault, and a word in the log", (_, evaluate, outcome) => {
  vi.spyOn(console, "error").mockReturnValue();
  const log = vi.spyOn(Log, "error");
  expect(evaluate()).toEqual(outcome);
  // The outcome alone proves little, since false can also be an ordinary answer; the log tells
  // that the limit ended it.
  expect(log.mock.calls.join()).toContain("too long");
  // A used-up limit must not carry over to the next evaluation: 0 to 999 add up to 499,500,
  // doubled 999,000.
  expect(fold("values.a * 2")).toEqual({ all: 999_000 });
});

// Each would take minutes, or never end, if it were read as often as it can be.
test("a text of nothing but brackets or figures is read once", () => {
  const brackets = "[".repeat(1_000_000);
  expect(followsToday(`all users ${brackets}`)).toBe(true);
  expect(getPath({}, brackets)).toBeUndefined();
  expect(dayjs("2026-03-01").format(brackets)).toContain("[");
  // As a JavaScript number, a million ones overflow to Infinity, which is still larger than 2.
  expect(compileExpression(`${"1".repeat(1_000_000)} > 2`)({})).toBe(true);
  // One step of 999,999 years leads past the last date JavaScript can hold, around the year
  // 275,760.
  expect(ChartCompute.labels("YYYY;YYYY;P999999Y", "2026-01-01", "2026-03-01")).toEqual([]);
});
