import { expect, test } from "vitest";
import { blockRows } from "./blockRows";
import { ChannelSecurityBlocks, NotebookSecurityBlocks, ScriptSecurityBlocks } from "./securityBlocks";

test("a block has the entities that can be linked, by name", () => {
  const rows = (option: typeof ScriptSecurityBlocks, entities: object[]) =>
    blockRows({ [option.blocks[0]!.list]: entities }, option.blocks[0]!, option.filter).map(
      ({ name }) => name,
    );
  expect(
    rows(ScriptSecurityBlocks, [
      { name: "Weekly", status: "active" },
      { name: "Old", status: "retired" },
      { name: "Birthday", status: "active" },
    ]),
  ).toEqual(["Birthday", "Weekly"]);
  expect(
    rows(ChannelSecurityBlocks, [
      { name: "Chat", kind: "direct" },
      { name: "Team", kind: "group" },
    ]),
  ).toEqual(["Team"]);
  expect(
    rows(NotebookSecurityBlocks, [
      { name: "Page", parent: "1" },
      { name: "Book", parent: null },
    ]),
  ).toEqual(["Book"]);
  expect(blockRows({}, ScriptSecurityBlocks.blocks[0]!)).toEqual([]);
});
