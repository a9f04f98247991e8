/** What a user search looks through. */
export const UserSearchMode = {
  Search: "search",
  Group: "group",
  Following: "following",
  Followers: "followers",
  Start: "start",
} as const;

export type UserSearchMode = (typeof UserSearchMode)[keyof typeof UserSearchMode];
