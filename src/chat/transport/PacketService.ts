import { graphql, type ResultOf } from "../../core/server/graphql";
import { instanceOf } from "../../core/server/instanceOf";
import { nextCursor } from "../../core/server/nextCursor";
import { UserDataService } from "../../core/server/UserDataService";
import { EntityStatus } from "../../core/support/records/EntityStatus";
import { type Packet, packetFromRecord } from "./Packet";

const packets = graphql(`
  query packets($channel: Uuid!, $after: String, $count: Int = 20, $status: String) {
    packets(channel: $channel, first: $count, after: $after, status: $status) {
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

const removePacket = graphql(`
  mutation removePacket($org: Uuid!, $id: String!) {
    removePacket(org: $org, id: $id) {
      result
      error
    }
  }
`);

type PacketsReply = NonNullable<ResultOf<typeof packets>["packets"]>;
export type PacketRecord = NonNullable<PacketsReply["entries"]>[number];

export type PacketQuery = { channel: string; count: number; after?: string; status?: string };

/** Newest first. */
export type PacketPage = {
  packets: readonly Packet[];
  /** Leads to the next older page; none where the channel begins. */
  cursor?: string;
};

/** What the chat asks of either endpoint. */
export type PacketSource = {
  page(query: PacketQuery): Promise<PacketPage>;
  deletePacket(id: string): Promise<unknown>;
};

export function pageFromReply(
  reply: PacketsReply | null | undefined,
  { count, after }: PacketQuery,
): PacketPage {
  if (!reply) throw new Error("The server answered without messages");
  return {
    packets: (reply.entries ?? []).map(packetFromRecord),
    cursor: nextCursor(reply, count, after),
  };
}

/** The stored messages of the channels that the signed-in person is in. */
export class PacketService extends UserDataService implements PacketSource {
  override readonly listQuery = packets;

  static get Instance(): PacketService {
    return instanceOf(PacketService);
  }

  async page(query: PacketQuery): Promise<PacketPage> {
    const variables = { status: EntityStatus.Active, ...query };
    // The conversation keeps its messages itself.
    const { data } = await this.client.query({ query: packets, variables, fetchPolicy: "no-cache" });
    return pageFromReply(data.packets, query);
  }

  /** For a message of one's own. */
  deletePacket(id: string): Promise<unknown> {
    return this.mutateNoRefetch({ id }, removePacket);
  }
}
