/*
 * Tests how names that refer to other entries are checked and kept in step. `lostNames` reports
 * references that lead nowhere; `namesakes` finds the references to an entry before it is renamed,
 * and `withName` then rewrites them.
 */
import { expect, test } from "vitest";
import { getPath, setPath } from "../../core/support/documents/paths";
import { entryPath } from "../builder/entryPath";
import { lostNames, namesakes, withName } from "./names";
import programKinds from "./program/programKinds";
import workflow from "./workflow/workflow";

/**
 * `week2` is referred to twice, `again` is carried by two variants, and `gone` by none.
 */
const plan = {
  dataSources: [{ id: "done", query: "" }],
  variants: [
    { handle: "week2", dataSource: "done" },
    { handle: "week" },
    { handle: "again" },
    { handle: "again" },
  ],
  pre: { single: [{ variant: "again" }] },
  days: [{ single: [{ variant: "week2" }, { variant: "gone" }], grouped: [{ variant: "week2" }] }],
};

/**
 * One key contains a dot, so its path has to come from `entryPath`. Both steps have a behaviour
 * `ask`, which shows whether handles stay within their step.
 */
const steps = {
  "v1.2": {
    step: {
      paths: [
        { step: "read", behavior: "ask" },
        { step: "v1.2", behavior: "ask" },
      ],
      behaviors: [{ handle: "ask", behavior: "automatic", target: "read" }],
    },
  },
  read: {
    step: {
      paths: [{ step: "lost", behavior: "ask" }],
      // Only automatic behaviours have a target.
      behaviors: [{ handle: "ask", behavior: "ux", target: "lost, too" }],
    },
  },
};

test("names that nothing carries are found, with the entry that holds them", () => {
  expect(lostNames(plan, programKinds)).toEqual([
    { entry: "days[0]", path: "days[0].single[1].variant", name: "gone" },
  ]);
  expect(lostNames(steps, workflow)).toEqual([
    { entry: "read", path: "read.step.paths[0].step", name: "lost" },
  ]);
  const behaviors = `${entryPath(".", "v1.2")}.step.behaviors`;
  // Without its behaviours, the first step loses `ask` twice, and `lost` is the third. The `ask`
  // of the other step does not stand in.
  expect(lostNames(setPath(steps, behaviors, []), workflow)).toHaveLength(3);
});

const runs = ["days[0].single[0].variant", "days[0].grouped[0].variant"];

test.each([
  { when: "a free name is typed", path: "variants[0].handle", typed: ["wee", "weekly"], becomes: "weekly" },
  {
    when: "it is typed through a taken one",
    path: "variants[0].handle",
    typed: ["week", "weekl"],
    becomes: "weekl",
  },
  { when: "it is typed through nothing", path: "variants[0].handle", typed: ["", "run"], becomes: "run" },
  { when: "it stays another's", path: "variants[0].handle", typed: ["wee", "week"], becomes: "week2" },
  { when: "another entry is renamed", path: "variants[1].handle", typed: ["run"], becomes: "week2" },
])("who named an entry: $when", ({ path, typed, becomes }) => {
  // Found once, when typing begins.
  const found = namesakes(plan, path, programKinds);
  // Each name typed works on the previous result, while `found` stays as it was. After "wee" and
  // then "week", which another variant has, the references must read `week2` again.
  const after = typed.reduce<object>(
    (before, name) => withName(setPath(before, path, name), name, found),
    plan,
  );
  expect(runs.map((each) => getPath(after, each))).toEqual([becomes, becomes]);
  // The entry itself keeps what was typed, even a taken name; only the references hold back.
  expect(getPath(after, path)).toBe(typed.at(-1));
});

test("who names one of two that are called the same may mean the other", () => {
  // `pre.single[0]` says `again`, which fits `variants[2]` just as well, so no place is claimed.
  expect(namesakes(plan, "variants[3].handle", programKinds).places).toEqual([]);
});

test("a step's key is followed everywhere, the handle of a behaviour in its own step", () => {
  const paths = (document: object, key: string) => getPath(document, `${entryPath(".", key)}.step.paths`);
  const key = withName(steps, "v2", namesakes(steps, entryPath(".", "v1.2"), workflow));
  // The step is still read under its old key: `withName` changes the references, not the key.
  expect(paths(key, "v1.2")).toEqual([
    { step: "read", behavior: "ask" },
    { step: "v2", behavior: "ask" },
  ]);
  const handle = withName(steps, "call", namesakes(steps, "read.step.behaviors[0].handle", workflow));
  expect(paths(handle, "read")).toEqual([{ step: "lost", behavior: "call" }]);
  expect(paths(handle, "v1.2")).toEqual(steps["v1.2"].step.paths);
});
