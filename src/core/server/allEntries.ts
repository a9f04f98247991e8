type Page<Entry> = {
  entries?: readonly Entry[] | null;
  pageInfo?: { hasNextPage?: boolean | null; endCursor?: string | null } | null;
};

/** Reads on, page by page, until nothing is left. */
export async function allEntries<Entry>(
  read: (after?: string) => Promise<Page<Entry> | null | undefined>,
): Promise<Entry[]> {
  const entries: Entry[] = [];
  let after: string | undefined;
  for (;;) {
    const page = await read(after);
    if (!page) throw new Error("There is no list in the answer");
    entries.push(...(page.entries ?? []));
    const next = page.pageInfo?.hasNextPage ? page.pageInfo.endCursor : undefined;
    if (!next || next === after) return entries;
    after = next;
  }
}
