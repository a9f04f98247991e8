import { AdminDataService } from "../server/AdminDataService";
import { adminGraphql } from "../server/graphql";
import { instanceOf } from "../server/instanceOf";

/** An org's groups of people. */
export class GroupService extends AdminDataService {
  override readonly path = "groups";

  override readonly listQuery = adminGraphql(`
    query groups($org: Uuid!) {
      groups(org: $org) {
        name
        id
        status
        handle
      }
    }
  `);

  override readonly itemQuery = adminGraphql(`
    query group($org: Uuid!, $query: String) {
      groups(org: $org, query: $query) {
        name
        id
        kind
        handle
        description
        status
        updatedAt
        createdAt
      }
    }
  `);

  override readonly createString = adminGraphql(`
    mutation createGroup($org: Uuid!, $status: String) {
      createGroup(org: $org, status: $status)
    }
  `);

  override readonly updateString = adminGraphql(`
    mutation updateGroup(
      $org: Uuid!
      $id: Uuid!
      $name: String
      $status: String
      $handle: String
      $description: String
    ) {
      updateGroup(
        org: $org
        id: $id
        name: $name
        status: $status
        handle: $handle
        description: $description
      )
    }
  `);

  override readonly deleteString = adminGraphql(`
    mutation deleteGroup($org: Uuid!, $id: Uuid!) {
      deleteGroup(org: $org, id: $id)
    }
  `);

  static get Instance(): GroupService {
    return instanceOf(GroupService);
  }
}
