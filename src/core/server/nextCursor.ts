export type Page<Entry> = {
  entries?: readonly Entry[] | null;
  pageInfo?: { hasNextPage?: boolean | null; endCursor?: string | null } | null;
};

/** Where the page after this one begins. An answer that doesn't say whether there is one has one behind a full page. */
export function nextCursor(
  { entries, pageInfo }: Page<unknown>,
  asked: number,
  after?: string,
): string | undefined {
  const hasNext = pageInfo?.hasNextPage ?? (entries?.length ?? 0) >= asked;
  const next = (hasNext && pageInfo?.endCursor) || undefined;
  return next === after ? undefined : next;
}
