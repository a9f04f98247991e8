import { expect, test } from "vitest";
import type { Dispatch } from "../../../dispatch/record/Dispatch";
import { type TaskLine, taskState } from "./taskState";

test.each<{ task: TaskLine; entries: number; state: string }>([
  { task: { mode: "singleton" }, entries: 0, state: "new" },
  { task: { mode: "singleton" }, entries: 1, state: "complete" },
  { task: { mode: "singleton", complete: "values.$count > 1" }, entries: 1, state: "active" },
  { task: { mode: "singleton", complete: "values.$count > 1" }, entries: 2, state: "complete" },
  { task: { mode: "singleton", complete: "values.minutes > 20" }, entries: 1, state: "complete" },
  { task: {}, entries: 0, state: "new" },
  { task: {}, entries: 1, state: "complete" },
  { task: { complete: "values.count > 1" }, entries: 1, state: "new" },
  { task: { complete: "values.count > 1" }, entries: 2, state: "complete" },
])("$entries entries leave $task $state", ({ task, entries, state }) => {
  const entry = { id: "d1", values: { minutes: 30 } } as unknown as Dispatch;
  expect(taskState(task, Array(entries).fill(entry))).toBe(state);
});
