import { ensureThere } from "../../core/saving/ensure";
import { graphql, type ResultOf } from "../../core/server/graphql";
import { instanceOf } from "../../core/server/instanceOf";
import { UserDataService } from "../../core/server/UserDataService";
import { userFromDirect } from "./ChannelDisplay";
import { channelRecords } from "./channelRecords";

const channelSettings = graphql(`
  query channelSettings($org: Uuid!) {
    channelSettings(org: $org) {
      channelId
      kind
      settings
      updatedAt
      createdAt
      lastWrite
      lastMessage
      membership
    }
  }
`);

const modifyChannelSettings = graphql(`
  mutation modifyChannelSettings($org: Uuid!, $remove: [Uuid!]!, $add: [Uuid!]!) {
    modifyChannelSettings(org: $org, add: $add, remove: $remove) {
      result
      error
      records
    }
  }
`);

/** One direct contact of the signed-in person. */
export type ChannelSetting = NonNullable<ResultOf<typeof channelSettings>["channelSettings"]>[number];

/** The people with whom the signed-in person has direct channels. */
export class ChannelSettingsService extends UserDataService {
  override readonly listQuery = channelSettings;

  static get Instance(): ChannelSettingsService {
    return instanceOf(ChannelSettingsService);
  }

  /** Adds and removes contacts by their user ids. The lists show it at once, and go back when the server says no. */
  async modifyList(add: string[], remove: string[]): Promise<void> {
    const { org } = this;
    const answer = ensureThere(
      () => this.mutateNoRefetch({ add, remove }, modifyChannelSettings),
      async () => {
        const { data } = await this.query(channelSettings, { org }, { fetchPolicy: "no-cache" });
        const contacts = (data.channelSettings ?? []).map(({ channelId }) => userFromDirect(channelId));
        return add.every((id) => contacts.includes(id)) && !remove.some((id) => contacts.includes(id));
      },
    );
    await Promise.all([
      channelRecords.save(add.map(userFromDirect), { isListed: true }, answer),
      channelRecords.save(remove.map(userFromDirect), { isListed: false }, answer),
    ]);
  }
}
