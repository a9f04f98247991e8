import { expect, test } from "vitest";
import { FieldKind } from "../FieldKind";
import type { FieldSpec } from "../FieldSpec";
import { asKind, type EntryKinds } from "./entryKinds";

const source: FieldSpec = { path: "connect.source", title: "Source" };
const look: FieldSpec = { path: "options.look", title: "Look" };
const kinds: EntryKinds = {
  "": { title: "Text", form: [{ path: "body", title: "Body" }] },
  tasks: { title: "Tasks", form: [{ path: "row", kind: FieldKind.GROUPING, opts: [source, look] }] },
  schedule: { title: "Schedule", start: { days: 7 }, form: [source, { path: "days", title: "Days" }] },
  chart: { title: "Chart", form: [{ path: "connect", title: "Connections", kind: FieldKind.TABLE }] },
  wait: { title: "Wait", form: [{ path: "days", title: "Days" }] },
};

test.each([
  [
    "a field of both keeps its value",
    { tile: "tasks", connect: { source: "a" } },
    "schedule",
    { connect: { source: "a" }, days: 7 },
  ],
  ["its value goes before the start", { tile: "schedule", days: 3 }, "schedule", { days: 3 }],
  ["another field at the same path begins empty", { tile: "schedule", days: 3 }, "wait", {}],
  ["so does one above it", { tile: "tasks", connect: { source: "a" } }, "chart", {}],
  [
    "what no kind has a field for stays",
    { tile: "tasks", title: "A", options: { look: 1, title: "B" } },
    "chart",
    { title: "A", options: { title: "B" } },
  ],
  [
    "an unknown kind leaves nothing behind",
    { tile: "other", days: 3, connect: [{}] },
    "schedule",
    { days: 7 },
  ],
  ["so does none", { body: "Hello" }, "wait", {}],
])("as another kind: %s", (_case, entry, next, expected) => {
  expect(asKind(entry, { path: "tile", kinds }, next)).toEqual({ ...expected, tile: next });
});

test("an entry that goes back to a kind has again what only that kind has", () => {
  const choice = { path: "tile", kinds };
  const tasks = { tile: "tasks", connect: { source: "a" }, options: { look: 1 } };
  const schedule = { ...asKind(tasks, choice, "schedule"), connect: { source: "b" } };
  expect(asKind(schedule, choice, "tasks", tasks)).toEqual({ ...tasks, connect: { source: "b" } });
  const wait = asKind(tasks, choice, "wait");
  expect(asKind(asKind(wait, choice, "schedule"), choice, "tasks", tasks)).toEqual(tasks);
});

test("a kind without a name is stored as none", () => {
  expect(JSON.stringify(asKind({ tile: "wait", days: 3 }, { path: "tile", kinds }, ""))).toBe("{}");
});

test("an entry that says its kind in the older place is another kind all the same", () => {
  const entry = { display: { kind: "tasks" }, connect: { source: "a" }, options: { look: 1 } };
  const choice = { path: "tile", olderPath: "display.kind", kinds };
  expect(asKind(entry, choice, "schedule")).toMatchObject({ tile: "schedule", connect: { source: "a" } });
});
