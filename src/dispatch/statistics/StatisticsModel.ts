import type { Reply } from "../../core/server/GraphClient";
import { graphql, type ResultOf } from "../../core/server/graphql";
import { instanceOf } from "../../core/server/instanceOf";
import { UserDataService } from "../../core/server/UserDataService";

const queryStatistics = graphql(`
  query queryStatistics($org: Uuid!, $query: String!) {
    queryStatistics(org: $org, query: $query) {
      start
      end
      operator
      users {
        count
        userId
        name
        first
        last
        currentSignInAt
        title
        orgStatus
      }
      results {
        count
        userName
        userId
        trackerId
        trackerHandle
        trackerIcon
        trackerName
        latestActivity
      }
      elapsedTime
    }
  }
`);

export type QueryStatistics = NonNullable<ResultOf<typeof queryStatistics>["queryStatistics"]>;

/** Counts dispatches and people as members may see them. */
export class StatisticsModel extends UserDataService {
  static get Instance(): StatisticsModel {
    return instanceOf(StatisticsModel);
  }

  runQuery(query: string): Promise<Reply<ResultOf<typeof queryStatistics>>> {
    return this.client.query({
      query: queryStatistics,
      variables: { org: this.org, query },
      // Nobody reads its thousands of counts from the cache.
      fetchPolicy: "no-cache",
    });
  }
}
