import { GraphClient } from "../../core/server/GraphClient";
import { adminGraphql, graphql, type ResultOf } from "../../core/server/graphql";

const userInProgress = graphql(`
  query userInProgress($org: Uuid!, $id: Uuid!) {
    userInProgress(org: $org, id: $id) {
      programKind
      id
      trainers {
        userId
        userName
        role
      }
      state
      cohortName
      cohortId
      startDate
      duration
      mode
      role
      baseName
    }
  }
`);

const programTickets = adminGraphql(`
  query programTickets($org: Uuid!, $userId: Uuid) {
    programTickets(org: $org, userId: $userId) {
      id
      baseName
      startDate
      state
    }
  }
`);

export type ProgramInProgress = NonNullable<ResultOf<typeof userInProgress>["userInProgress"]>[number];
type ProgramTicket = NonNullable<ResultOf<typeof programTickets>["programTickets"]>[number];

/** The programs of one member, for the profile's administration tabs. */
export const memberPrograms = {
  async inProgress(userId: string): Promise<readonly ProgramInProgress[]> {
    const client = GraphClient.Instance;
    const { data } = await client.query({
      query: userInProgress,
      variables: { org: client.org, id: userId },
      fetchPolicy: "network-only",
    });
    return data?.userInProgress ?? [];
  },

  async tickets(userId: string): Promise<readonly ProgramTicket[]> {
    const client = GraphClient.Instance;
    const { data } = await client.adminQuery({
      query: programTickets,
      variables: { org: client.org, userId },
      fetchPolicy: "network-only",
    });
    return data?.programTickets ?? [];
  },
};
