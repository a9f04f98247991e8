import { AdminDataService } from "../../../core/server/AdminDataService";
import { adminGraphql, type ResultOf } from "../../../core/server/graphql";
import { instanceOf } from "../../../core/server/instanceOf";

const layoutHistory = adminGraphql(`
  query layoutHistory($org: Uuid!, $scriptId: Uuid!) {
    layoutHistory(org: $org, layoutId: $scriptId, first: 30) {
      entries {
        id
        userId
        markup
        updatedAt
        createdAt
      }
      elapsedTime
      pageInfo {
        endCursor
        startCursor
        priorCursor
        hasNextPage
        hasPriorPage
        count
      }
    }
  }
`);

type LayoutRevision = NonNullable<
  NonNullable<ResultOf<typeof layoutHistory>["layoutHistory"]>["entries"]
>[number];

/** What the server kept of each saved layout. */
export class LayoutHistoryService extends AdminDataService {
  override readonly path = "layoutHistory";
  override readonly listQuery = layoutHistory;

  static get Instance(): LayoutHistoryService {
    return instanceOf(LayoutHistoryService);
  }

  /** The last revisions of a layout, the newest first. */
  async revisionsOf(scriptId: string): Promise<LayoutRevision[]> {
    const { data } = await this.queryNoUpdate(layoutHistory, { scriptId }, { fetchPolicy: "network-only" });
    const revisions = data?.layoutHistory?.entries ?? [];
    // Of two saved in the same moment the server names the later one last.
    return revisions
      .toSorted((a, b) => Date.parse(a.createdAt ?? "") - Date.parse(b.createdAt ?? ""))
      .reverse();
  }
}
