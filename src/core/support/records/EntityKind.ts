/** What a record refers to. */
export const EntityKind = {
  Dispatch: "dispatch",
  User: "user",
} as const;
