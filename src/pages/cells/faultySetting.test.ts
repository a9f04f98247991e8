import { expect, test } from "vitest";
import { cellKindOf } from "./cellKinds";
import { faultySetting } from "./faultySetting";
import type { MarkupCellConfig } from "./MarkupCellConfig";

const page = { dataSources: [{ id: "weeks", query: "all" }] };
const chart = { tile: "chart", chart: { timeSeries: "YYYY-MM-DD" } };
const from = (...sources: string[]) => ({ connect: sources.map((source) => ({ source })) });

test.each<[what: string, cell: MarkupCellConfig, fault?: object]>([
  ["a chart of the page's data", { ...chart, ...from("weeks", "$store") }],
  ["a chart of nothing", chart, { setting: "connect" }],
  [
    "a chart of no time",
    { tile: "chart", ...from("weeks"), chart: { groupBy: "$user" } },
    { setting: "chart.timeSeries" },
  ],
  ["a chart of a lost source", { ...chart, ...from("week") }, { source: "week", showsRest: false }],
  [
    "a chart that has others, too",
    { ...chart, ...from("week", "weeks") },
    { source: "week", showsRest: true },
  ],
  [
    "a chart whose source is no name",
    { ...chart, connect: [{ source: { id: "weeks" } }] },
    { source: '{"id":"weeks"}' },
  ],
  ["a table of nothing", { tile: "table" }, { showsRest: false }],
  ["a table of nothing but a title", { tile: "table", title: "Weeks" }, { showsRest: true }],
  [
    "instructions of the program alone",
    { tile: "instructions", connect: { source: "week" }, marker: { fallback: "notes.today" } },
    { source: "week", showsRest: true },
  ],
  [
    "tasks that are never ticked off",
    { tile: "tasks", tasks: [{ title: "Walk" }] },
    { setting: "connect.source" },
  ],
  [
    "a progress bar that only knows its start",
    { tile: "progress", progress: { start: "begun", max: "10" } },
    { setting: "progress.length", others: ["progress.min", "progress.background"] },
  ],
  [
    "a schedule that never finds what was done",
    {
      tile: "schedule",
      schedule: [{ attribute: "walk" }],
      connect: { source: "weeks" },
      filter: { tracker: "plan" },
    },
    { setting: "completions.tracker", showsRest: true },
  ],
  [
    "attributes, one of them left out",
    { tile: "attributes", query: "all users", attributes: [{ title: "Motto" }, { source: "about.motto" }] },
    { setting: "attributes", showsRest: true },
  ],
  ["a wiki page for everybody", { tile: "wiki", title: "Begin", wiki: { contentId: "begin" } }],
  [
    "a wiki page without a word on it",
    { tile: "wiki", wiki: { contentId: "begin" } },
    { setting: "title", showsRest: true },
  ],
  [
    "a wiki page by a tracker that isn't named",
    { tile: "wiki", title: "Begin", wiki: { contentId: "begin", show: "tracker" } },
    { setting: "wiki.tracker" },
  ],
  [
    "a choice of empty rows",
    { tile: "select", form: { property: "a", opts: { enum: [{}] } } },
    { setting: "form.opts.enum" },
  ],
  [
    "a text in place of a list",
    { tile: "chart", connect: "weeks" },
    { setting: "connect", shape: "a list of records" },
  ],
])("%s", (_what, cell, fault) => {
  const found = faultySetting(cell, cellKindOf(cell)!, page);
  if (fault) expect(found).toMatchObject(fault);
  else expect(found).toBeUndefined();
});

test("a chart on a page without data lacks a source first", () => {
  expect(faultySetting(chart, cellKindOf(chart)!, {})?.setting).toBe("connect.source");
});
