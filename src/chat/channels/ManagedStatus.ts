/** How far the handling of a managed channel has come. */
export const ManagedStatus = {
  Pending: "pending",
  Done: "done",
  Escalate: "escalate",
  Archive: "archive",
  Unread: "unread",
} as const;
export type ManagedStatus = (typeof ManagedStatus)[keyof typeof ManagedStatus];

export const ManagedStatusIcon = {
  Pending: "circle",
  Done: "check",
  Escalate: "exclamation-circle",
  Archive: "check-circle",
  Unread: "envelope",
} as const;
