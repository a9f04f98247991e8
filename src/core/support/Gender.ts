/** The gender in a profile. */
export const Gender = {
  Male: "male",
  Female: "female",
  Other: "other",
} as const;
export type Gender = (typeof Gender)[keyof typeof Gender];
