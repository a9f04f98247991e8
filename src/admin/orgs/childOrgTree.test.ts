import { expect, test } from "vitest";
import { childOrgTree } from "./childOrgTree";

test("orgs stand by name below their parents, and those of unknown parents nowhere", () => {
  const org = (id: string, name: string, parentId: string | null) => ({ id, name, parentId });
  const tree = childOrgTree(
    [
      org("1", "Zephyr", "root"),
      org("2", "apple", "root"),
      org("3", "Banana", "root"),
      org("4", "Pip", "2"),
      org("5", "Lost", "gone"),
      org("6", "Other root", null),
    ],
    "root",
  );
  expect(tree.map(({ name }) => name)).toEqual(["apple", "Banana", "Zephyr"]);
  expect(tree[0]!.children).toEqual([{ id: "4", name: "Pip", children: [] }]);
});
