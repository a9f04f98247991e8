/** The response that a dispatch asks of its readers. */
export const DispatchResponseKind = {
  Confirm: "confirm",
  /** Yes, no or undecided. */
  Answer: "answer",
  /** An entry of the dispatch's `taskTracker`. */
  Response: "response",
  /** The editor's choice to ask for nothing any more; never stored. */
  Clear: "clear",
} as const;
export type DispatchResponseKind = (typeof DispatchResponseKind)[keyof typeof DispatchResponseKind];
