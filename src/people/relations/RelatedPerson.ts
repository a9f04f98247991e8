import type { CreateRelatedUserVariables, RelatedUserReply } from "./UserRelationService";

/** What the forms edit of a related person. A new one lacks most of it at first. */
export type RelatedPerson = Partial<NonNullable<RelatedUserReply["relatedUserDetails"]>> &
  Partial<Pick<CreateRelatedUserVariables, "relation" | "groupHandle">>;
