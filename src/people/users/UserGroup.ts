import type { UserGroupsReply } from "../../core/server/GroupsByUserService";

export type UserGroup = NonNullable<UserGroupsReply["groupsByUserId"]>[number];
