/** The gender in a profile. */
export const Gender = {
  Male: "male",
  Female: "female",
  Other: "other",
} as const;
