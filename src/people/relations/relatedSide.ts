import type { UserRelation } from "./UserRelation";

/** The other person of a relation, and whether that person belongs to the org. */
export function relatedSide(relation: UserRelation, memberId: string): { id: string; isInOrg: boolean } {
  const { fromId, toId, fromIdOrg, toIdOrg } = relation;
  return fromId === memberId
    ? { id: toId ?? "", isInOrg: Boolean(toIdOrg) }
    : { id: fromId ?? "", isInOrg: Boolean(fromIdOrg) };
}
