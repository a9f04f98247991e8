import { AdminDataService } from "../../core/server/AdminDataService";
import { adminGraphql } from "../../core/server/graphql";
import { instanceOf } from "../../core/server/instanceOf";

/** Who takes part in a channel, since when, and by whom they were added. */
export class ChannelUserList extends AdminDataService {
  override readonly path = "channelUsers.entries";

  override readonly listQuery = adminGraphql(`
    query channelUsers($org: Uuid!, $channelId: Uuid!) {
      channelUsers(org: $org, channelId: $channelId) {
        elapsedTime
        pageInfo { priorCursor startCursor endCursor hasNextPage hasPriorPage count }
        entries { userName userId channelId status lastRead createdAt updatedAt addedBy }
      }
    }
  `);

  static get Instance(): ChannelUserList {
    return instanceOf(ChannelUserList);
  }
}
