import { AdminDataService } from "../../core/server/AdminDataService";
import type { Reply } from "../../core/server/GraphClient";
import { adminGraphql, type ResultOf } from "../../core/server/graphql";
import { instanceOf } from "../../core/server/instanceOf";

const queryStatistics = adminGraphql(`
  query adminStatistics($org: Uuid!, $query: String!) {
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
        latestWhen
      }
      elapsedTime
    }
  }
`);

/** Counts dispatches and people for admins. */
export class QueryStatisticsModel extends AdminDataService {
  override readonly path = "queryStatistics";

  static get Instance(): QueryStatisticsModel {
    return instanceOf(QueryStatisticsModel);
  }

  runQuery(query: string): Promise<Reply<ResultOf<typeof queryStatistics>>> {
    return this.queryNoUpdate(queryStatistics, { query }, { fetchPolicy: "no-cache" });
  }
}
