/*
 * Checks the replacement that marked returns by applying it to the text. The cases are a word set
 * between signs, a selection that begins and ends in the middle of lines, and a cursor on an empty
 * first line.
 */
import { expect, test } from "vitest";
import { marked } from "./markdownMarks";

test.each([
  {
    text: "so calm now",
    at: [3, 7],
    mark: { around: ["**", "**"] },
    result: "so **calm** now",
    selected: "calm",
  },
  { text: "one\ntwo\nthree", at: [5, 9], mark: { line: "- " }, result: "one\n- two\n- three", selected: "" },
  { text: "\none", at: [0, 0], mark: { line: "> " }, result: "> \none", selected: "" },
] as const)("$result", ({ text, at: [from, to], mark, result, selected }) => {
  const change = marked(text, from, to, mark);
  const after = text.slice(0, change.start) + change.text + text.slice(change.end);
  expect(after).toBe(result);
  // The range counts in the changed text, not in the one before.
  expect(after.slice(...change.selected)).toBe(selected);
});
