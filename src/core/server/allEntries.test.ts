import { expect, test } from "vitest";
import { allEntries } from "./allEntries";

test("reads on to the last page, also where it still names a next one", async () => {
  const pages: Record<string, { entries: number[]; endCursor: string }> = {
    start: { entries: [1, 2], endCursor: "b" },
    b: { entries: [3], endCursor: "c" },
    c: { entries: [], endCursor: "c" },
  };
  const read = async (after = "start") => {
    const { entries, endCursor } = pages[after]!;
    return { entries, pageInfo: { hasNextPage: true, endCursor } };
  };
  expect(await allEntries(read)).toEqual([1, 2, 3]);
  await expect(allEntries(async () => null)).rejects.toThrow();
});
