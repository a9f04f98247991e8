import { AdminDataService } from "../server/AdminDataService";
import { adminGraphql } from "../server/graphql";
import { instanceOf } from "../server/instanceOf";

/** An org's swimlanes: places to post to that are no person. */
export class SwimlaneService extends AdminDataService {
  static readonly sharePublic = "public";
  static readonly sharePrivate = "private";
  override readonly path = "swimlanes";

  override readonly listQuery = adminGraphql(`
    query swimlanes($org: Uuid!) {
      swimlanes(org: $org) {
        name
        displayName
        id
        icon
        color
        status
        handle
        share
        config
      }
    }
  `);

  override readonly itemQuery = adminGraphql(`
    query swimlane($org: Uuid!, $query: String) {
      swimlanes(org: $org, query: $query) {
        name
        displayName
        id
        icon
        color
        status
        handle
        share
        config
        createdAt
        updatedAt
      }
    }
  `);

  override readonly createString = adminGraphql(`
    mutation createSwimlane($org: Uuid!, $status: String) {
      createSwimlane(org: $org, status: $status)
    }
  `);

  override readonly updateString = adminGraphql(`
    mutation updateSwimlane(
      $org: Uuid!
      $id: Uuid!
      $name: String
      $displayName: String
      $color: String
      $icon: String
      $status: String
      $handle: String
      $share: String
    ) {
      updateSwimlane(
        org: $org
        id: $id
        name: $name
        displayName: $displayName
        color: $color
        icon: $icon
        status: $status
        handle: $handle
        share: $share
      )
    }
  `);

  override readonly deleteString = adminGraphql(`
    mutation deleteSwimlane($org: Uuid!, $id: Uuid!) {
      deleteSwimlane(org: $org, id: $id) {
        result
      }
    }
  `);

  static get Instance(): SwimlaneService {
    return instanceOf(SwimlaneService);
  }
}
