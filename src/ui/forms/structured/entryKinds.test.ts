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
  wait: { title: "Wait", form: [{ path: "days", title: "Waits for" }] },
};

test.each([
  ["keeps what only the former one shows", { tile: "tasks", options: { look: 1 } }, "wait", {}],
  ["begins with its start, where it has nothing yet", { tile: "tasks" }, "schedule", { days: 7 }],
  ["keeps what both show", { tile: "tasks", connect: { source: "a" } }, "schedule", { days: 7 }],
  [
    "doesn't read a value of the former one otherwise",
    { tile: "schedule", days: 3 },
    "wait",
    { days: undefined },
  ],
  [
    "has a list where a former one had a record",
    { connect: { source: "a" } },
    "chart",
    { connect: undefined },
  ],
  ["has a record where a former one had a list", { connect: [{}] }, "tasks", { connect: undefined }],
])("an entry as another kind %s", (_case, entry, next, changed) => {
  expect(asKind(entry, { path: "tile", kinds }, next)).toEqual({ ...entry, ...changed, tile: next });
});

test("an entry that goes straight back, also from a third kind, is as it was", () => {
  const choice = { path: "tile", kinds };
  const chart = { tile: "chart", connect: [{ source: "a" }] };
  const tasks = asKind(chart, choice, "tasks");
  expect(tasks).not.toHaveProperty("connect");
  expect(asKind(asKind(tasks, choice, "schedule"), choice, "chart")).toBe(chart);
});

test("a third kind in between passes on no value that the next one reads otherwise", () => {
  const choice = { path: "tile", kinds };
  const tasks = asKind({ tile: "schedule", days: 3 }, choice, "tasks");
  expect(tasks).toHaveProperty("days", 3);
  expect(asKind(tasks, choice, "wait")).toEqual({ tile: "wait" });
});

test("a choice within a kind passes on no value that the next one reads otherwise", () => {
  const prompts: EntryKinds = {
    delay: { title: "Delay", form: [{ path: "days", title: "Days" }] },
    next: { title: "Next", form: [] },
  };
  const prompt = { path: "prompt", kinds: prompts };
  const message = { title: "Message", form: [{ path: ".", kind: FieldKind.KIND, opts: prompt }] };
  const next = asKind({ tile: "message", prompt: "delay", days: 3 }, prompt, "next");
  const wait = asKind(next, { path: "tile", kinds: { ...kinds, message } }, "wait");
  expect(wait).toEqual({ tile: "wait", prompt: "next" });
});

test("a kind without a name is stored as none", () => {
  expect(JSON.stringify(asKind({ tile: "wait" }, { path: "tile", kinds }, ""))).toBe("{}");
});
