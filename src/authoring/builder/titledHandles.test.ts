/*
 * Checks when a task's handle follows its title and when it stays. Each case changes the second
 * task of a list and compares the one proposed handle, or none, with what is expected.
 */
import { expect, test } from "vitest";
import { getPath } from "../../core/support/documents/paths";
import { titledHandles } from "./titledHandles";

const titleOf = (task: unknown) => getPath(task, "title");

// Each line holds the task before, what changes in it, and the handle to come; undefined means
// that none is proposed.
test.each([
  ["begins with its title", {}, { title: "C" }, "c"],
  ["follows while that is typed", { title: "Carr", handle: "carr" }, { title: "Carry it" }, "carry-it"],
  ["follows a number in it", { title: "Swim 5", handle: "swim-5" }, { title: "Swim 50" }, "swim-50"],
  ["differs from the others", {}, { title: "Row" }, "row-2"],
  ["differs from one that was only deleted here", {}, { title: "Stretch" }, "stretch-2"],
  [
    "follows also as the second of its name",
    { title: "Row", handle: "row-2" },
    { title: "Rowing" },
    "rowing",
  ],
  ["stays what somebody called it", { title: "Carry", handle: "boat" }, { title: "Carry it" }, undefined],
  ["stays once it is saved", { title: "Stretch", handle: "stretch" }, { title: "Stretching" }, undefined],
])("a task's handle %s", (_what, task, changes, handle) => {
  const others = [{ title: "Row", handle: "row" }];
  const before = { tasks: [...others, task] };
  const after = { tasks: [...others, { ...task, ...changes }] };
  // "stretch" is only in the stored version, so it counts as taken and a new "Stretch" becomes
  // "stretch-2".
  const stored = { tasks: [{ title: "Stretch", handle: "stretch" }, ...others] };
  // The changed task comes after the one in `others`, hence place 1.
  const named = titledHandles({ before, after, stored }, "tasks[1]", { titleOf });
  expect(named).toEqual(handle ? [{ path: "tasks[1].handle", handle }] : []);
});
