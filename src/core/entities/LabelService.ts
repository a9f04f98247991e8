import { AdminDataService } from "../server/AdminDataService";
import { adminGraphql } from "../server/graphql";
import { instanceOf } from "../server/instanceOf";

/** An org's labels for people and dispatches. */
export class LabelService extends AdminDataService {
  override readonly path = "labels";

  override readonly listQuery = adminGraphql(`
    query labels($org: Uuid!) {
      labels(org: $org) {
        name
        handle
        id
        color
        kind
        createdAt
        status
      }
    }
  `);

  override readonly itemQuery = adminGraphql(`
    query label($org: Uuid!, $query: String) {
      labels(org: $org, query: $query) {
        name
        handle
        id
        description
        color
        kind
        permission
        createdAt
        updatedAt
        status
      }
    }
  `);

  override readonly createString = adminGraphql(`
    mutation createLabel($org: Uuid!, $status: String, $kind: String) {
      createLabel(org: $org, status: $status, kind: $kind)
    }
  `);

  override readonly updateString = adminGraphql(`
    mutation updateLabel(
      $org: Uuid!
      $id: Uuid!
      $name: String
      $description: String
      $color: String
      $handle: String
      $status: String
      $kind: String
      $permission: String
    ) {
      updateLabel(
        org: $org
        id: $id
        name: $name
        description: $description
        color: $color
        handle: $handle
        status: $status
        kind: $kind
        permission: $permission
      )
    }
  `);

  override readonly deleteString = adminGraphql(`
    mutation deleteLabel($org: Uuid!, $id: Uuid!) {
      deleteLabel(org: $org, id: $id) {
        result
      }
    }
  `);

  static get Instance(): LabelService {
    return instanceOf(LabelService);
  }
}
