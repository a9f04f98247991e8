/** Ids of the entries in the filter menu; a group's entry has the group's id. */
export const UserSearchField = {
  Name: 0,
  Phone: 1,
  Email: 2,
  Following: 3,
  Followers: 4,
  Start: 5,
} as const;

export type UserSearchField = (typeof UserSearchField)[keyof typeof UserSearchField];
