import { nextCursor, type Page } from "./nextCursor";

/** Reads on, page by page, until nothing is left. */
export async function allEntries<Entry>(
  pageSize: number,
  read: (after?: string) => Promise<Page<Entry> | null | undefined>,
): Promise<Entry[]> {
  const entries: Entry[] = [];
  let after: string | undefined;
  do {
    const page = await read(after);
    if (!page) throw new Error("There is no list in the answer");
    entries.push(...(page.entries ?? []));
    after = nextCursor(page, pageSize, after);
  } while (after);
  return entries;
}
