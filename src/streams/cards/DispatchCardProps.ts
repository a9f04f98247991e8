import type { Dispatch } from "../../dispatch/record/Dispatch";

/** What lists give their cards; most cards need the dispatch alone. */
export type DispatchCardProps = {
  dispatch: Dispatch;
  className?: string;
  index?: number;
  /** The dispatch's day, on the first card of that day. */
  date?: string;
  /** The day of the card before. */
  priorDate?: string;
  /** How cards of dated lists tell their list where they stand. */
  notify?: (name: string, payload: unknown) => void;
  /** The user whom the list is about. */
  userContext?: string;
};
