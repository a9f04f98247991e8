import { AdminDataService } from "../../core/server/AdminDataService";
import { adminGraphql } from "../../core/server/graphql";
import { instanceOf } from "../../core/server/instanceOf";
import { EntityStatus } from "../../core/support/records/EntityStatus";
import { type PacketPage, type PacketQuery, type PacketSource, pageFromReply } from "./PacketService";

const packets = adminGraphql(`
  query packets($org: Uuid!, $channel: Uuid!, $after: String, $count: Int = 20, $status: String) {
    packets(org: $org, channel: $channel, first: $count, after: $after, status: $status) {
      entries {
        id
        userId
        userName
        body
        payload
        payloadSchema
        createdAt
        attachmentId
        sourceId
        sourceKind
        contentType
      }
      pageInfo {
        priorCursor
        startCursor
        endCursor
        count
        hasNextPage
        hasPriorPage
      }
      elapsedTime
    }
  }
`);

const deletePacket = adminGraphql(`
  mutation deletePacket($org: Uuid!, $id: String!) {
    deletePacket(org: $org, id: $id) {
      result
      error
    }
  }
`);

/** The messages of any channel of the org, for its admins. */
export class AdminPacketService extends AdminDataService implements PacketSource {
  override readonly path = "packets.entries";
  override readonly listQuery = packets;

  static get Instance(): AdminPacketService {
    return instanceOf(AdminPacketService);
  }

  async page(query: PacketQuery): Promise<PacketPage> {
    const variables = { org: this.org, status: EntityStatus.Active, ...query };
    const { data } = await this.client.adminQuery({ query: packets, variables, fetchPolicy: "no-cache" });
    return pageFromReply(data.packets, query);
  }

  deletePacket(id: string): Promise<unknown> {
    return this.mutateNoRefetch({ id }, deletePacket);
  }
}
