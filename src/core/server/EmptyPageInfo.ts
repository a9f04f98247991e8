import type { PageInfo } from "./PageInfo";

/** What a list screen starts from. */
export const EmptyPageInfo: PageInfo = {
  count: 0,
  priorCursor: "",
  startCursor: "",
  endCursor: "",
  hasNextPage: false,
  hasPriorPage: false,
};
