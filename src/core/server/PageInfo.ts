/** Where a page of a list stands in the whole list. */
export type PageInfo = {
  count: number;
  priorCursor: string;
  startCursor: string;
  endCursor: string;
  hasNextPage: boolean;
  hasPriorPage: boolean;
};
