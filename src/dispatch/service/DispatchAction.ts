/** What readers do with a dispatch; the `event` of its action events. */
export const DispatchAction = {
  Like: "like",
  Bookmark: "bookmark",
  Process: "process",
  /** Its payload is "yes", "no" or "undecided". */
  Answer: "answer",
  Confirm: "confirm",
  Response: "response",
  Participant: "participant",
  Leader: "leader",
  Organizer: "organizer",
} as const;
export type DispatchAction = (typeof DispatchAction)[keyof typeof DispatchAction];
