import { expect, test } from "vitest";
import { jsonDifferences } from "./jsonDifferences";
import { mergeJson } from "./mergeJson";

const from = {
  title: "Mood",
  fields: { mood: { as: "stars" }, note: { as: "text" } },
  days: ["a", "b", "c"],
};

test.each([
  {
    change: "different entries",
    mine: { ...from, fields: { mood: { as: "range" }, note: { as: "text" } } },
    theirs: { ...from, fields: { note: { as: "text", rows: 3 }, mood: { as: "stars" }, joy: {} } },
    both: { ...from, fields: { note: { as: "text", rows: 3 }, mood: { as: "range" }, joy: {} } },
  },
  {
    change: "a removed entry, and a new order with a new one",
    mine: { title: "Mood", fields: from.fields },
    theirs: { days: from.days, title: "Mood", fields: from.fields, icon: "sun" },
    both: { title: "Mood", fields: from.fields, icon: "sun" },
  },
  {
    change: "different rows of a list",
    mine: { ...from, days: ["a", "b", "C"] },
    theirs: { ...from, days: ["A", "b", "c", "d"] },
    both: { ...from, days: ["A", "b", "C", "d"] },
  },
])("what two people changed is all kept: $change", ({ mine, theirs, both }) => {
  const versions = { from: JSON.stringify(from), mine: JSON.stringify(mine), theirs: JSON.stringify(theirs) };
  expect(mergeJson(versions, "mine")).toBe(JSON.stringify(both));
  expect(mergeJson(versions, "theirs")).toBe(JSON.stringify(both));
});

test("where both changed the same part, or moved its rows, one of them holds", () => {
  const mine = { ...from, title: "Mine", days: ["b", "a", "c"] };
  const theirs = { ...from, title: "Theirs", days: ["A", "b", "c"], icon: "sun" };
  const versions = { from: JSON.stringify(from), mine: JSON.stringify(mine), theirs: JSON.stringify(theirs) };
  expect(JSON.parse(mergeJson(versions, "mine")!)).toEqual({ ...mine, icon: "sun" });
  expect(JSON.parse(mergeJson(versions, "theirs")!)).toEqual(theirs);
  expect(mergeJson({ ...versions, theirs: "Half a docu" }, "mine")).toBeUndefined();
});

test("two documents are told apart by their smallest parts", () => {
  const mine = { ...from, days: ["a", "B", "c"] };
  const theirs = { ...from, fields: { mood: { as: "range" } } };
  expect(jsonDifferences(JSON.stringify(mine), JSON.stringify(theirs))).toEqual([
    { path: "fields › mood › as", mine: "stars", theirs: "range" },
    { path: "fields › note", mine: { as: "text" }, theirs: undefined },
    { path: "days › 2", mine: "B", theirs: "b" },
  ]);
});
