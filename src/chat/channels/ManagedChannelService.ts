import type { Reply } from "../../core/server/GraphClient";
import { graphql, type ResultOf } from "../../core/server/graphql";
import { instanceOf } from "../../core/server/instanceOf";
import { UserDataService } from "../../core/server/UserDataService";
import { channelFields } from "./ChannelService";
import { filterFromStatus, iconFilter, iconFromStatus, iconTitle } from "./managedRules";

const managedChannels = graphql(`
  query managedChannels($org: Uuid!) {
    managedChannels(org: $org) {
      name
      id
      instanceId
      icon
      color
      welcome
      description
    }
  }
`);

const applyManagedChannel = graphql(`
  mutation applyManagedChannel($org: Uuid!, $channelId: Uuid!) {
    applyManagedChannel(org: $org, channelId: $channelId) {
      result
      id
      records
      error
    }
  }
`);

const initiateManagedChannel = graphql(`
  mutation initiateManagedChannel($org: Uuid!, $channelId: Uuid!, $userId: Uuid!) {
    initiateManagedChannel(org: $org, channelId: $channelId, userId: $userId) {
      result
      id
      records
      error
    }
  }
`);

const searchManagedChannels = graphql(
  `
  query searchManagedChannels($org: Uuid!, $query: String!) {
    searchManagedChannels(org: $org, query: $query) {
      ...ChannelFields
    }
  }
`,
  [channelFields],
);

/** A template from which an org's members open managed channels. */
export type ManagedChannel = NonNullable<ResultOf<typeof managedChannels>["managedChannels"]>[number];

/** Channels that the org's templates open, such as one to its support. */
export class ManagedChannelService extends UserDataService {
  static readonly create = "applyManagedChannel";
  static readonly filterFromStatus = filterFromStatus;
  static readonly iconFilter = iconFilter;
  static readonly iconTitle = iconTitle;
  static readonly iconFromStatus = iconFromStatus;

  override readonly listQuery = managedChannels;

  static get Instance(): ManagedChannelService {
    return instanceOf(ManagedChannelService);
  }

  /** Opens a channel from a template for the signed-in person. */
  connect(channelId: string): Promise<Reply<ResultOf<typeof applyManagedChannel>>> {
    return this.mutateNoRefetch({ channelId }, applyManagedChannel);
  }

  /** Opens one for somebody else. */
  connectUser(channelId: string, userId: string): Promise<Reply<ResultOf<typeof initiateManagedChannel>>> {
    return this.mutateNoRefetch({ channelId, userId }, initiateManagedChannel);
  }

  find(query: string): Promise<Reply<ResultOf<typeof searchManagedChannels>>> {
    return this.singleNoCache({ query }, undefined, searchManagedChannels);
  }
}
