import { graphql, type ResultOf } from "./graphql";

/** Two short hashes that change with the org's dispatches and with the person's inbox. */
export const orgStatusDocument = graphql(`
  query orgStatus($org: Uuid!) {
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
  }
`);

export type OrgStatusReply = ResultOf<typeof orgStatusDocument>;
