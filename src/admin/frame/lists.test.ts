import { expect, test } from "vitest";
import { entityTree, pathTo, type TreeNode } from "./entityTree";
import { listEntries, matchingEntries } from "./listEntries";

const pages = [
  { id: "1", name: "Notebook", parent: null, kind: "b" },
  { id: "2", name: "run far", parent: "1", kind: "a" },
  { id: "3", name: "Far run", parent: "2", kind: "" },
  { id: "4", name: "", parent: "deleted", kind: "a" },
];

test("a list is sorted by character, and found by all words of a search", () => {
  const texts = (search?: string) =>
    matchingEntries(listEntries(pages, { filter: ({ id }) => id !== "1" }), search).map(({ text }) => text);
  expect(texts()).toEqual(["----", "Far run", "run far"]);
  expect(texts("RUN  fa")).toEqual(["Far run", "run far"]);
  expect(texts("run note")).toEqual([]);
});

test("a list that shows something else than it is sorted by is found by both", () => {
  const entries = listEntries(pages, { display: "kind", displayFn: ({ name }) => `Page ${name}` });
  const found = (search: string) => matchingEntries(entries, search).map(({ id }) => id);
  expect(found("page notebook")).toEqual(["1"]);
  expect(found("----")).toEqual(["3"]);
});

const drawn = (nodes: readonly TreeNode[]): object =>
  Object.fromEntries(nodes.map(({ name, children }) => [name || "-", drawn(children)]));

test("a tree follows the parents, or gathers by a field", () => {
  const byParent = entityTree(pages, { tree: {} });
  expect(drawn(byParent)).toEqual({ Notebook: { "run far": { "Far run": {} } } });
  expect(pathTo("3", byParent).map(({ id }) => id)).toEqual(["1", "2", "3"]);
  expect(JSON.stringify(drawn(entityTree(pages, { tree: { by: "kind" } })))).toBe(
    '{"No classification":{"Far run":{}},"a":{"-":{},"run far":{}},"b":{"Notebook":{}}}',
  );
});
