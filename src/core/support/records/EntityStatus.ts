/** The status of an org's entity. */
export const EntityStatus = {
  Active: "active",
  Retired: "retired",
  Deleted: "deleted",
  Archived: "archived",
  Draft: "draft",
} as const;
export type EntityStatus = (typeof EntityStatus)[keyof typeof EntityStatus];
