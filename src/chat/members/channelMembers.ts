import { memberships } from "../../people/users/memberships";
import { UserService } from "../../people/users/UserService";
import { ChannelService } from "../channels/ChannelService";

/** Who takes part in the chats whose people are chosen one by one. */
export const channelMembers = memberships("channels", {
  isOneAtATime: true,
  async isMember(userId, channelId) {
    const query = `given users[${userId}] ^ given channel[${channelId}]`;
    const { data } = await UserService.Instance.userQueryNoCache(query);
    return Boolean(data.users?.entries?.length);
  },
  add: (userId, channelId) => ChannelService.Instance.addUser(channelId, userId),
  remove: (userId, channelId) => ChannelService.Instance.removeUser(channelId, userId),
});
