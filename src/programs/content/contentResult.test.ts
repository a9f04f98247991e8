import { expect, test } from "vitest";
import { contentResult } from "./contentResult";
import { beginRun, endRun } from "./contentRun";

test("what the run knows wins over the task's own values, and those over what the last step adds", () => {
  const run = { ...endRun(beginRun({}, "message")), extra: { mood: { now: 3, before: 1 }, effort: 2 } };
  const values = { contentStep: 9, contentTitle: "Well done", mood: { now: 5 } };
  expect(contentResult({ id: "day-1", handle: "note" }, run, values)).toEqual({
    contentId: "day-1",
    contentSchema: "message",
    contentHandle: "note",
    contentStep: 1,
    contentTitle: "Well done",
    seconds: 0,
    mood: { now: 5, before: 1 },
    effort: 2,
  });
});
