import { memberships } from "../../people/users/memberships";
import { UserService } from "../../people/users/UserService";
import { ChannelService } from "../channels/ChannelService";

/** Who takes part in the chats whose people are chosen one by one. */
export const channelMembers = memberships("channels", {
  isOneAtATime: true,
  async isMember(userId, channelId, visit) {
    const query = `given users[${userId}] ^ given channel[${channelId}]`;
    const { data } = await visit.of(UserService.Instance).userQueryNoCache(query);
    return Boolean(data.users?.entries?.length);
  },
  add: (userId, channelId, visit) => visit.of(ChannelService.Instance).addUser(channelId, userId),
  remove: (userId, channelId, visit) => visit.of(ChannelService.Instance).removeUser(channelId, userId),
});
