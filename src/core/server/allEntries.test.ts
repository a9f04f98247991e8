import { expect, test } from "vitest";
import { allEntries } from "./allEntries";

test.each([
  { hasNextPage: true, found: [1, 2, 3] },
  { hasNextPage: null, found: [1, 2, 3] },
  { hasNextPage: false, found: [1, 2] },
])("reads on to the last page where $hasNextPage tells of a next one", async ({ hasNextPage, found }) => {
  const pages: Record<string, { entries: number[]; endCursor: string }> = {
    start: { entries: [1, 2], endCursor: "b" },
    b: { entries: [3], endCursor: "c" },
    c: { entries: [], endCursor: "c" },
  };
  const read = async (after = "start") => {
    const { entries, endCursor } = pages[after]!;
    return { entries, pageInfo: { hasNextPage, endCursor } };
  };
  expect(await allEntries(2, read)).toEqual(found);
  await expect(allEntries(2, async () => null)).rejects.toThrow();
});
