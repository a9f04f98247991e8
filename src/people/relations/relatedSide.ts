import { RelationKind } from "./RelationKind";
import type { UserRelation } from "./UserRelation";

/** What the one who was added is to the one who added them, seen from their side; the other kinds are mutual. */
const counterparts: Record<string, string> = {
  [RelationKind.Parent]: RelationKind.Child,
  [RelationKind.Child]: RelationKind.Parent,
};

/** The other person of a relation, what they are to the member, and whether they belong to the org. */
export function relatedSide(
  { fromId, toId, fromIdOrg, toIdOrg, relation }: UserRelation,
  memberId: string,
): { id: string; kind: string; isInOrg: boolean } {
  const kind = relation ?? "";
  return fromId === memberId
    ? { id: toId ?? "", kind, isInOrg: Boolean(toIdOrg) }
    : { id: fromId ?? "", kind: counterparts[kind] ?? kind, isInOrg: Boolean(fromIdOrg) };
}
