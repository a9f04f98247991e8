/** How far a program's task is. */
export const ProgramStatus = {
  New: "new",
  Partial: "partial",
  Complete: "complete",
  Lock: "lock",
  /** What was done couldn't be read yet. */
  Unknown: "unknown",
} as const;
export type ProgramStatus = (typeof ProgramStatus)[keyof typeof ProgramStatus];
