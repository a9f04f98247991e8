import type { Reply } from "../../core/server/GraphClient";
import { graphql, type ResultOf } from "../../core/server/graphql";
import { instanceOf } from "../../core/server/instanceOf";
import { UserDataService } from "../../core/server/UserDataService";
import { AsyncChatClient } from "../transport/AsyncChatClient";
import { PacketService } from "../transport/PacketService";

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

  /** Marks the channel read, up to the newest message that was read where `until` names its time. */
  updateReadPosition(
    channelId: string,
    org = this.org,
    until?: number,
  ): Promise<Reply<ResultOf<typeof updateChannelLastRead>>> {
    // What is kept is the answer below.
    this.tellOtherDevices(channelId, org, until).catch(() => {});
    return this.mutateNoRefetch({ id: channelId, org }, updateChannelLastRead);
  }

  /** The person's other devices hear from the async server that there is less to read, and look for themselves. */
  async tellOtherDevices(channelId: string, org = this.org, until?: number): Promise<void> {
    const newest = async () =>
      (await PacketService.Instance.page({ channel: channelId, count: 1 })).packets[0];
    const time = until ?? (await newest())?.time;
    if (time) await AsyncChatClient.updateReadPositionAsync(channelId, time, org);
  }
}
