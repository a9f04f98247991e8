import type { UserRelationsReply } from "./UserRelationService";

/** Two related people. The `…Org` fields are set for those who belong to the current org. */
export type UserRelation = NonNullable<UserRelationsReply["userRelations"]>[number];
