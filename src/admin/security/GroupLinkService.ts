/*
 * Reads and changes the links between groups and entities. A link is named by its permission key,
 * entity id and group id together, and both mutations take these same three. The fragment is
 * shared: grids spread it in their own queries, and groupsOf reads through it for a single entity.
 */
import { AdminDataService } from "../../core/server/AdminDataService";
import { adminGraphql, type ResultOf } from "../../core/server/graphql";
import { instanceOf } from "../../core/server/instanceOf";
import type { PermissionKey } from "./PermissionBlock";

/** Begins every question for a grid; `$ls` holds the permission keys of its blocks. */
const linksByType = adminGraphql(`
  fragment GroupLinks on Query {
    linksByType(org: $org, entityList: $ls) {
      entity
      entityId
      groupId
    }
  }
`);

const linksQuery = adminGraphql(`query groupLinks($org: Uuid!, $ls: [String!]!) { ...GroupLinks }`, [
  linksByType,
]);

export type GroupLink = NonNullable<ResultOf<typeof linksByType>["linksByType"]>[number];

export class GroupLinkService extends AdminDataService {
  override readonly path = "links";
  /**
   * A query that spreads this fragment must itself declare `$org` and `$ls`, which the fragment
   * uses.
   */
  static readonly linksByType = linksByType;

  override readonly createString = adminGraphql(`
    mutation addLink($org: Uuid!, $entity: String!, $entityId: Uuid!, $groupId: Uuid!) {
      addLink(org: $org, entity: $entity, entityId: $entityId, groupId: $groupId)
    }
  `);

  override readonly deleteString = adminGraphql(`
    mutation removeLink($org: Uuid!, $entity: String!, $entityId: Uuid!, $groupId: Uuid!) {
      removeLink(org: $org, entity: $entity, entityId: $entityId, groupId: $groupId)
    }
  `);

  static get Instance(): GroupLinkService {
    return instanceOf(GroupLinkService);
  }

  /** The groups that hold the permission on the entity, as the server has it now. */
  async groupsOf(entity: PermissionKey, entityId: string): Promise<string[]> {
    // The question goes by permission, not by entity, so the answer holds the links of other
    // entities too and is narrowed afterwards. The policy keeps a cached answer from standing in
    // for the server's.
    const { data } = await this.queryNoUpdate(linksQuery, { ls: [entity] }, { fetchPolicy: "no-cache" });
    // An answer without data or without a list gives an empty array, the same as an entity that no
    // group is linked to.
    const links = data?.linksByType?.filter((link) => link.entityId === entityId) ?? [];
    return links.map(({ groupId }) => groupId!);
  }
}
