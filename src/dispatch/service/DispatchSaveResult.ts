/** What the caller of a save hears. */
export const DispatchSaveResult = {
  /** The only recipient's dispatch is saved. */
  Complete: 0,
  /** The first of several is saved. */
  Progress: 1,
  /** An attempt failed; it is repeated. */
  Error: 2,
} as const;
export type DispatchSaveResult = (typeof DispatchSaveResult)[keyof typeof DispatchSaveResult];
