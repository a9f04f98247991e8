import { graphql, type ResultOf } from "../../core/server/graphql";
import { instanceOf } from "../../core/server/instanceOf";
import { UserDataService } from "../../core/server/UserDataService";

/** The most channels that one answer names. */
export const mostUnread = 500;

const orgUnread = graphql(`
  query channelsUnreadOrg($org: Uuid!) {
    channelsUnreadOrg(org: $org, first: 500) {
      entries {
        id
        count
        kind
        lastRead
      }
    }
  }
`);

const globalUnread = graphql(`
  query channelsUnreadAll {
    channelsUnreadAll(first: 500) {
      entries {
        id
        count
        kind
        orgId
        orgName
        notificationStatus
        orgStatus
        channelName
      }
    }
  }
`);

type Entries<T> = NonNullable<NonNullable<T>[keyof T & "entries"]>;
type OrgUnreadEntry = Entries<NonNullable<ResultOf<typeof orgUnread>["channelsUnreadOrg"]>>[number];
export type GlobalUnreadEntry = Entries<
  NonNullable<ResultOf<typeof globalUnread>["channelsUnreadAll"]>
>[number];

/** A list that is left out is empty; without a page nothing is known. */
const entriesOf = <Entry>(page?: { entries: readonly Entry[] | null } | null) =>
  page ? (page.entries ?? []) : undefined;

/** The channels with unread messages. An unread number shares its channel's id, so no answer is cached. */
export class UnreadLists extends UserDataService {
  static get Instance(): UnreadLists {
    return instanceOf(UnreadLists);
  }

  async ofOrg(org: string): Promise<readonly OrgUnreadEntry[] | undefined> {
    const { data } = await this.client.query({
      query: orgUnread,
      variables: { org },
      fetchPolicy: "no-cache",
    });
    return entriesOf(data.channelsUnreadOrg);
  }

  async everywhere(): Promise<readonly GlobalUnreadEntry[] | undefined> {
    const { data } = await this.client.query({ query: globalUnread, fetchPolicy: "no-cache" });
    return entriesOf(data.channelsUnreadAll);
  }
}
