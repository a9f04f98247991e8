/** Whether an entry of a tracker has a text beside its values. Older schemas say "require". */
export const BodyRequirement = {
  None: "none",
  Require: "require",
  Required: "required",
  Optional: "optional",
} as const;
export type BodyRequirement = (typeof BodyRequirement)[keyof typeof BodyRequirement];
