/**
 * Names the states of a `DispatchSaveMachine`, as constants and as a type.
 */
export const DispatchSaveState = {
  Start: "start",
  Saving: "saving",
  Complete: "complete",
  Failed: "failed",
} as const;
export type DispatchSaveState = (typeof DispatchSaveState)[keyof typeof DispatchSaveState];
