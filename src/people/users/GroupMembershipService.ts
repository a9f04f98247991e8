import { AdminDataService } from "../../core/server/AdminDataService";
import type { Reply } from "../../core/server/GraphClient";
import { adminGraphql, type ResultOf } from "../../core/server/graphql";
import { instanceOf } from "../../core/server/instanceOf";
import { PeopleStore } from "./PeopleStore";

const groupsByUser = adminGraphql(`
  query groupsByUser($org: Uuid!, $userId: Uuid) {
    groupUsers(org: $org, userId: $userId) { name userId groupId }
  }
`);

const addGroupMembership = adminGraphql(`
  mutation addGroupMembership($org: Uuid!, $userId: Uuid!, $groupId: Uuid!) {
    addGroupMembership(org: $org, userId: $userId, groupId: $groupId) { result error records }
  }
`);

const removeGroupMembership = adminGraphql(`
  mutation removeGroupMembership($org: Uuid!, $userId: Uuid!, $groupId: Uuid!) {
    removeGroupMembership(org: $org, userId: $userId, groupId: $groupId) { result error records }
  }
`);

/** Which people are in which groups. */
export class GroupMembershipService extends AdminDataService {
  override readonly path = "groupUsers";

  override readonly listQuery = adminGraphql(`
    query groupUsers($org: Uuid!, $groupId: Uuid) {
      groupUsers(org: $org, groupId: $groupId) { name userId groupId userName createdAt status }
    }
  `);

  static get Instance(): GroupMembershipService {
    return instanceOf(GroupMembershipService);
  }

  async groupsOf(userId: string): Promise<(string | null)[]> {
    const { data } = await this.queryNoUpdate(groupsByUser, { userId }, { fetchPolicy: "no-cache" });
    return (data.groupUsers ?? []).map(({ groupId }) => groupId);
  }

  addGroupUser(userId: string, groupId: string): Promise<Reply<ResultOf<typeof addGroupMembership>>> {
    return this.mutate({ userId, groupId }, addGroupMembership);
  }

  removeGroupUser(userId: string, groupId: string): Promise<Reply<ResultOf<typeof removeGroupMembership>>> {
    return this.mutate({ userId, groupId }, removeGroupMembership);
  }
}

GroupMembershipService.Instance.listen(PeopleStore.hearOfMembers);
