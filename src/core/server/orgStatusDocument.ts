import { graphql, type ResultOf } from "./graphql";

/**
 * Two short hashes that change with the org's dispatches and with the person's inbox, and where the person belongs by
 * now.
 */
export const orgStatusDocument = graphql(`
  query orgStatus($org: Uuid!, $userId: Uuid!) {
    dispatch: orgStatus(org: $org, scope: "dispatch") {
      updatedAt
      createdAt
      hash
      result
      message
      scope
    }
    inbox: orgStatus(org: $org, scope: "inbox") {
      updatedAt
      createdAt
      hash
      result
      message
      scope
    }
    orgs {
      id
      role
    }
    groups: groupsByUserId(org: $org, id: $userId) {
      id
    }
  }
`);

export type OrgStatusReply = ResultOf<typeof orgStatusDocument>;
