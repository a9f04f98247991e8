import { AdminDataService } from "../../core/server/AdminDataService";
import type { Reply } from "../../core/server/GraphClient";
import { adminGraphql, type ResultOf } from "../../core/server/graphql";
import { instanceOf } from "../../core/server/instanceOf";
import { AdminUserService } from "../../people/users/AdminUserService";
import { memberships } from "../../people/users/memberships";

const addManagedChannelUser = adminGraphql(`
  mutation addManagedChannelUser($org: Uuid!, $userId: Uuid!, $channelId: Uuid!) {
    addManagedChannelUser(org: $org, userId: $userId, channelId: $channelId) { result }
  }
`);

const removeManagedChannelUser = adminGraphql(`
  mutation removeManagedChannelUser($org: Uuid!, $userId: Uuid!, $channelId: Uuid!) {
    removeManagedChannelUser(org: $org, userId: $userId, channelId: $channelId) { result }
  }
`);

/** Who answers in the channels that members open from a managed one. */
export class ManagedChannelMemberService extends AdminDataService {
  override readonly path = "managedChannels";

  static get Instance(): ManagedChannelMemberService {
    return instanceOf(ManagedChannelMemberService);
  }

  addUser(channelId: string, userId: string): Promise<Reply<ResultOf<typeof addManagedChannelUser>>> {
    return this.mutateNoRefetch({ channelId, userId }, addManagedChannelUser);
  }

  removeUser(channelId: string, userId: string): Promise<Reply<ResultOf<typeof removeManagedChannelUser>>> {
    return this.mutateNoRefetch({ channelId, userId }, removeManagedChannelUser);
  }
}

export const managedMembers = memberships("managed", {
  async isMember(userId, channelId, visit) {
    const query = `given users[${userId}] ^ given managed [${channelId}]`;
    const { data } = await visit.of(AdminUserService.Instance).userQuery(query);
    return Boolean(data.users?.entries?.length);
  },
  add: (userId, channelId, visit) =>
    visit.of(ManagedChannelMemberService.Instance).addUser(channelId, userId),
  remove: (userId, channelId, visit) =>
    visit.of(ManagedChannelMemberService.Instance).removeUser(channelId, userId),
});
