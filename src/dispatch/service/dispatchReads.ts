import { graphql, type ResultOf } from "../../core/server/graphql";
import { dispatchEntry } from "../record/dispatchEntry";

const pageFields = graphql(
  `
  fragment PageFields on DispatchPage {
    pageInfo {
      count
      endCursor
      hasNextPage
    }
    startDate
    endDate
    latestDate
    elapsedTime
    entries {
      ...DispatchEntry
    }
  }
`,
  [dispatchEntry],
);

/** One dispatch, or the few that belong to one question. */
export const dispatchItem = graphql(
  `
  query dispatch($org: Uuid!, $query: String!, $after: String) {
    dispatches(org: $org, query: $query, first: 20, after: $after) {
      ...PageFields
    }
  }
`,
  [pageFields],
);

/** The dispatches of a question, as many as the caller wants at once. */
export const dispatchData = graphql(
  `
  query dispatchData($org: Uuid!, $query: String!, $after: String, $first: Int) {
    dispatches(org: $org, query: $query, first: $first, after: $after) {
      ...PageFields
    }
  }
`,
  [pageFields],
);

/** Which dispatches a question selects, and when each, and what others added to it, was changed last. */
export const dispatchStates = graphql(`
  query dispatchStates($org: Uuid!, $query: String!, $first: Int) {
    dispatches(org: $org, query: $query, first: $first) {
      pageInfo {
        hasNextPage
      }
      entries {
        id
        updatedAt
        actions {
          id
          updatedAt
        }
        comments {
          id
          updatedAt
        }
      }
    }
  }
`);

export const dispatchesCount = graphql(`
  query dispatchesCount($org: Uuid!, $query: String!) {
    dispatchesCount(org: $org, query: $query) {
      entity
      count
    }
  }
`);

export type DispatchDataReply = ResultOf<typeof dispatchData>;
