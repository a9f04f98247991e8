import { PendingValues } from "../../core/saving/PendingValues";
import type { Reply } from "../../core/server/GraphClient";
import { graphql, type ResultOf } from "../../core/server/graphql";
import { instanceOf } from "../../core/server/instanceOf";
import { UserDataService } from "../../core/server/UserDataService";
import { notices } from "../../ui/notices/notices";
import { channelRecords } from "./channelRecords";

export const channelFields = graphql(`
  fragment ChannelFields on Channel {
    id
    name
    status
    setting
    icon
    kind
    ownerId
    lastMessage
    lastRead
    lastWrite
    editPermission
    writePermission
    managedStatus
    managedLatest
  }
`);

const getChannel = graphql(
  `
  query getChannel($org: Uuid!, $id: Uuid!) {
    getChannel(org: $org, id: $id) {
      ...ChannelFields
      linkedChannelId
    }
  }
`,
  [channelFields],
);

const createDirectPair = graphql(`
  mutation createDirectPair($org: Uuid!, $pairUser: Uuid!) {
    createDirectPair(org: $org, pairUser: $pairUser) {
      id
      status
      name
      kind
    }
  }
`);

const createAdhocChannel = graphql(`
  mutation createAdhocChannel($org: Uuid!, $name: String!) {
    createAdhocChannel(org: $org, name: $name) {
      id
      result
    }
  }
`);

const updateAdhocChannel = graphql(`
  mutation updateAdhocChannel($org: Uuid!, $channelId: Uuid!, $name: String!, $status: String) {
    updateAdhocChannel(org: $org, channelId: $channelId, name: $name, status: $status) {
      id
      result
    }
  }
`);

const addUserToAdhocChannel = graphql(`
  mutation addUserToAdhocChannel($org: Uuid!, $userId: Uuid!, $channelId: Uuid!) {
    addUserToAdhocChannel(org: $org, channelId: $channelId, userId: $userId)
  }
`);

const removeUserFromAdhocChannel = graphql(`
  mutation removeUserFromAdhocChannel($org: Uuid!, $userId: Uuid!, $channelId: Uuid!) {
    removeUserFromAdhocChannel(org: $org, channelId: $channelId, userId: $userId)
  }
`);

const updateManagedChannelStatus = graphql(`
  mutation updateManagedChannelStatus($org: Uuid!, $channelId: Uuid!, $status: String!) {
    updateManagedChannelStatus(org: $org, channelId: $channelId, status: $status) {
      result
    }
  }
`);

/** A chat channel as the server lists it. */
export type Channel = ResultOf<typeof channelFields>;

/** The org's chat channels. */
export class ChannelService extends UserDataService {
  static readonly KindDirect = "direct";
  /** A chat that a member made; in the lists such a channel is "ad-hoc", a group of the org "group". */
  static readonly KindGroup = "ad-hoc";
  static readonly KindOrg = "group";
  static readonly KindSelf = "self";
  static readonly KindManaged = "managed";
  static readonly createPath = "createAdhocChannel";

  override readonly listQuery = graphql(
    `
    query channels($org: Uuid!) {
      channels(org: $org) {
        elapsedTime
        pageInfo {
          endCursor
          count
          hasNextPage
        }
        entries {
          ...ChannelFields
          linkedChannelId
        }
      }
    }
  `,
    [channelFields],
  );

  static get Instance(): ChannelService {
    return instanceOf(ChannelService);
  }

  getChannel(id: string): Promise<Reply<ResultOf<typeof getChannel>>> {
    return this.singleNoCache({ id }, undefined, getChannel);
  }

  createDirectPair(pairUser: string): Promise<Reply<ResultOf<typeof createDirectPair>>> {
    return this.mutateNoRefetch({ pairUser }, createDirectPair);
  }

  createAdhocChannel(name: string): Promise<Reply<ResultOf<typeof createAdhocChannel>>> {
    return this.mutateNoRefetch({ name }, createAdhocChannel);
  }

  updateAdhocChannel(channelId: string, name: string, status?: string | null): Promise<void> {
    return channelRecords.save(
      [channelId],
      { name, status },
      this.mutateNoRefetch({ channelId, name, status }, updateAdhocChannel),
    );
  }

  addUser(channelId: string, userId: string): Promise<Reply<ResultOf<typeof addUserToAdhocChannel>>> {
    return this.mutateNoRefetch({ channelId, userId }, addUserToAdhocChannel);
  }

  removeUser(channelId: string, userId: string): Promise<Reply<ResultOf<typeof removeUserFromAdhocChannel>>> {
    return this.mutateNoRefetch({ channelId, userId }, removeUserFromAdhocChannel);
  }

  /** The new status shows at once, and goes back, with a word, when the server says no. */
  updateManagedStatus(channelId: string, status: string): Promise<void> {
    const { managedStatus, lastWrite } = channelRecords.get(channelId) ?? {};
    const change = managedStatuses.change({ ids: [channelId], from: managedStatus ?? "", to: status });
    // What was written so far has been handled; this device's clock may say otherwise.
    const changes = { managedStatus: status, managedLatest: lastWrite };
    return channelRecords.save([channelId], changes, change).catch(tellStatus);
  }
}

const tellStatus = (failure: unknown) =>
  notices.fail(failure, { id: "chat.status.failed", defaultMessage: "The status could not be changed" });

/** How far the handling of managed channels is. */
export const managedStatuses = new PendingValues<string, readonly [channelId: string]>({
  name: "managed statuses",
  read: async ([id], visit) =>
    (await visit.of(ChannelService.Instance).getChannel(id)).data.getChannel?.managedStatus ?? "",
  write: ([channelId], status, _now, visit) =>
    visit.of(ChannelService.Instance).mutateNoRefetch({ channelId, status }, updateManagedChannelStatus),
  tell: tellStatus,
});
