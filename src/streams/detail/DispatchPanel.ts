/** What the opened dispatch shows below its heading. */
export const DispatchPanel = {
  Core: "core",
  Data: "data",
  Info: "info",
  Participation: "participation",
} as const;
export type DispatchPanel = (typeof DispatchPanel)[keyof typeof DispatchPanel];
