import { traits } from "../traits";

export type Ordered<Row> = {
  rows: Row[];
  /** A text that tells the row's place: rows stand in the order of these texts, or in the opposite one. */
  place: (row: Row) => string;
  isDescending?: boolean;
};

type Page<Row> = {
  entries: Row[];
  pageInfo: {
    priorCursor: string;
    startCursor: string;
    endCursor: string;
    hasNextPage: boolean;
    isShort: boolean;
    hasPriorPage: boolean;
    count: number;
  };
  elapsedTime: number;
};

/** How many rows a page has at most. */
export const shorter = (wanted: number) =>
  traits.has("pages") ? Math.min(Math.ceil(wanted * 0.7), 200) : wanted;

/**
 * One page of an ordered list. A cursor is the place of the row before it, so rows that are added or removed
 * meanwhile do not shift the pages.
 */
export function pageOf<Row>(list: Ordered<Row>, wanted: number, after: string | null | undefined): Page<Row> {
  const first = shorter(wanted);
  const { rows, place, isDescending } = list;
  const cursor = after ?? "";
  let start = 0;
  if (cursor) {
    let high = rows.length;
    while (start < high) {
      const middle = (start + high) >> 1;
      const at = place(rows[middle]!);
      if (isDescending ? at >= cursor : at <= cursor) start = middle + 1;
      else high = middle;
    }
  }
  const entries = rows.slice(start, start + first);
  const last = entries.at(-1);
  const prior = rows[start - first - 1];
  return {
    entries,
    pageInfo: {
      priorCursor: prior ? place(prior) : "",
      startCursor: cursor,
      endCursor: last ? place(last) : cursor,
      hasNextPage: start + entries.length < rows.length,
      isShort: entries.length < wanted,
      hasPriorPage: start > 0,
      count: entries.length,
    },
    elapsedTime: 0,
  };
}
