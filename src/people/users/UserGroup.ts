import type { UserGroupsReply } from "../../core/server/GroupsByUserService";

export type UserGroup = NonNullable<UserGroupsReply["groupsByUserId"]>[number];

/** Admins get no more of a group than its name, id, status and handle. */
export type ListedGroup = Partial<UserGroup>;
