/** A person's role in an org. */
export const Role = {
  User: "user",
  Admin: "admin",
} as const;
