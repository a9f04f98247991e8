import type { UserGroupsReply } from "./GroupsByUserService";

export type UserGroup = NonNullable<UserGroupsReply["groupsByUserId"]>[number];
