import { graphql, type ResultOf } from "../../core/server/graphql";
import { instanceOf } from "../../core/server/instanceOf";
import { UserDataService } from "../../core/server/UserDataService";

const channelUsers = graphql(`
  query channelUsers($org: Uuid!, $channel: Uuid!) {
    channelUsers(org: $org, channel: $channel) {
      elapsedTime
      pageInfo {
        priorCursor
        startCursor
        endCursor
        hasNextPage
        count
      }
      entries {
        userName
        userId
        channelId
        status
        lastRead
        createdAt
        updatedAt
      }
    }
  }
`);

type ChannelUser = NonNullable<NonNullable<ResultOf<typeof channelUsers>["channelUsers"]>["entries"]>[number];

export class ChannelUserService extends UserDataService {
  override readonly listQuery = channelUsers;

  static get Instance(): ChannelUserService {
    return instanceOf(ChannelUserService);
  }

  async members(channel: string): Promise<ChannelUser[]> {
    const { data } = await this.queryNoCache(channelUsers, { channel });
    const entries = data.channelUsers?.entries ?? [];
    return [...entries].sort((a, b) => (a.userName ?? "").localeCompare(b.userName ?? ""));
  }
}
