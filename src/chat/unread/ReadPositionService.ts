import type { Reply } from "../../core/server/GraphClient";
import { graphql, type ResultOf } from "../../core/server/graphql";
import { instanceOf } from "../../core/server/instanceOf";
import { UserDataService } from "../../core/server/UserDataService";
import { AsyncChatClient } from "../transport/AsyncChatClient";

const updateChannelLastRead = graphql(`
  mutation updateChannelLastRead($org: Uuid!, $id: Uuid!) {
    updateChannelLastRead(org: $org, id: $id)
  }
`);

/** Up to when the signed-in person has read a channel. */
export class ReadPositionService extends UserDataService {
  override readonly itemQuery = graphql(`
    query channelStatus($org: Uuid!, $channel: Uuid!) {
      channelStatus(org: $org, channel: $channel) {
        userId
        name
        lastRead
        channelId
        kind
      }
    }
  `);

  static get Instance(): ReadPositionService {
    return instanceOf(ReadPositionService);
  }

  /** Marks the channel read. `until` is the time of the newest message that was read, as the server knows it. */
  updateReadPosition(
    channelId: string,
    org = this.org,
    until?: number,
  ): Promise<Reply<ResultOf<typeof updateChannelLastRead>>> {
    // The other devices learn it from the async server; what is kept is the answer below.
    if (until) AsyncChatClient.updateReadPositionAsync(channelId, until, org).catch(() => {});
    return this.mutateNoRefetch({ id: channelId, org }, updateChannelLastRead);
  }
}
