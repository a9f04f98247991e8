import fc from "fast-check";
import { expect, test, vi } from "vitest";
import { Log } from "../Log";
import { orgPattern } from "./orgPattern";

test.each([
  ["^/[^/]+/wiki(/[^/]+)*$", "/o1/wiki/a/b", "/o1/wikis/a"],
  ["(chat|stream)/\\d+", "/o1/stream/12", "/o1/stream/x"],
  ["^(?!.*admin).*/page/(?<name>[a-z]{2,3}?)\\b", "/o1/page/abc", "/admin/page/abc"],
])("%s fits %s and not %s", (source, fitting, other) => {
  const pattern = orgPattern(source);
  expect([pattern.test(fitting), pattern.test(other)]).toEqual([true, false]);
});

test("what fits can be left away", () => {
  expect(orgPattern("-\\d+").remove("pain-12-left-3")).toBe("pain-left");
});

/** Patterns of all parts, over few letters, so that texts often fit. */
const { source } = fc.letrec<{ source: string; part: string }>((tie) => ({
  source: fc.array(tie("part"), { maxLength: 4 }).map((parts) => parts.join("")),
  part: fc.oneof(
    { depthSize: "small" },
    fc
      .tuple(
        fc.constantFrom("a", "b", ".", "[^a]", "\\w", "\\x61"),
        fc.constantFrom("", "", "*", "+?", "{2}", "{1,}"),
      )
      .map((pair) => pair.join("")),
    fc.constantFrom("^", "$", "\\b"),
    fc
      .tuple(
        fc.constantFrom("(", "(?:"),
        tie("source"),
        fc.constantFrom("", "|"),
        tie("source"),
        fc.constantFrom(")", ")*", ")?", ")+", "){0,2}"),
      )
      .map((pair) => pair.join("")),
    tie("source").map((inner) => `(?=${inner})`),
  ),
}));

test("patterns mean what they mean to the browser", () => {
  fc.assert(
    fc.property(source, fc.stringMatching(/^[ab/]{0,6}$/), (pattern, text) => {
      expect(orgPattern(pattern).test(text)).toBe(new RegExp(pattern).test(text));
    }),
    { numRuns: 2000 },
  );
});

test.each([
  "(a+)+;",
  "((a+)b?)*;",
  "(.?){26};",
  ".*.*.*.*.*.*.*;",
  `${".?".repeat(26)};`,
  "(a?){99999};",
  "(?=.*(?=.*(?=.*;)))",
  "(?!(?!.*(?=.*(?=.*;))))",
])("%s doesn't hold up the client", (hard) => expect(orgPattern(hard).test("a".repeat(500))).toBe(false));

test.each(["(((a?){99}){99}){99}", "(?:|){99999}".repeat(50), `${"(".repeat(26)}.?${"){2}".repeat(26)}`])(
  "%s fits nothing, and the log says so",
  (endless) => {
    const log = vi.spyOn(Log, "error");
    expect(orgPattern(endless).test("a".repeat(10_000))).toBe(false);
    expect(log.mock.lastCall).toEqual([`Takes too long to evaluate: ${endless.slice(0, 200)}`]);
  },
);

test.each(["(", "(a)\\1", "(?<it>a)\\k<it>", "(?<=a)b"])("%s is refused", (broken) =>
  expect(() => orgPattern(broken)).toThrow(),
);
