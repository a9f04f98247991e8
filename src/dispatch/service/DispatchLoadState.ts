/**
 * Names the states of a `DispatchLoadMachine`, as constants and as a type.
 */
export const DispatchLoadState = {
  Start: "start",
  Fetching: "fetching",
  Ready: "ready",
  Deleted: "deleted",
  Failed: "failed",
} as const;
export type DispatchLoadState = (typeof DispatchLoadState)[keyof typeof DispatchLoadState];
