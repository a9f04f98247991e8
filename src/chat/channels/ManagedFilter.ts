/** What handlers choose to see of their managed channels. */
export const ManagedFilter = {
  All: "all",
  Active: "active",
  Complete: "complete",
  Archive: "archive",
  Escalate: "escalate",
  Unread: "unread",
} as const;
export type ManagedFilter = (typeof ManagedFilter)[keyof typeof ManagedFilter];
