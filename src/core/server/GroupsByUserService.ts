import type { Reply } from "./GraphClient";
import { graphql, type ResultOf } from "./graphql";
import { instanceOf } from "./instanceOf";
import { UserDataService } from "./UserDataService";

const groupsOfUser = graphql(`
  query groupsByUserId($org: Uuid!, $id: Uuid!) {
    groupsByUserId(org: $org, id: $id) {
      name
      id
      kind
      handle
      description
      status
      updatedAt
      createdAt
    }
  }
`);

export type UserGroupsReply = ResultOf<typeof groupsOfUser>;

/** The groups that one user belongs to. */
export class GroupsByUserService extends UserDataService {
  override readonly listQuery = groupsOfUser;

  static get Instance(): GroupsByUserService {
    return instanceOf(GroupsByUserService);
  }

  groupsByUser(id: string): Promise<Reply<UserGroupsReply>> {
    return this.singleNoCache({ id }, undefined, groupsOfUser);
  }
}
