import { AdminDataService } from "../../core/server/AdminDataService";
import { adminGraphql } from "../../core/server/graphql";

/** What members can book appointments with. */
export class ResourceService extends AdminDataService {
  override readonly path = "resources";

  override readonly listQuery = adminGraphql(`
    query resources($org: Uuid!) {
      resources(org: $org) { name id status }
    }
  `);

  override readonly itemQuery = adminGraphql(`
    query resource($org: Uuid!, $query: String) {
      resources(org: $org, query: $query) {
        name id description handle createdAt updatedAt status query tracker algorithm
      }
    }
  `);

  override readonly createString = adminGraphql(`
    mutation createResource($org: Uuid!) { createResource(org: $org) { result id } }
  `);

  override readonly updateString = adminGraphql(`
    mutation updateResource(
      $org: Uuid!
      $id: Uuid!
      $name: String
      $handle: String
      $description: String
      $status: String
      $query: String
      $tracker: String
      $algorithm: String
    ) {
      updateResource(
        org: $org
        id: $id
        name: $name
        handle: $handle
        description: $description
        status: $status
        query: $query
        tracker: $tracker
        algorithm: $algorithm
      ) { result id }
    }
  `);

  override readonly deleteString = adminGraphql(`
    mutation deleteResource($org: Uuid!, $id: Uuid!) { deleteResource(org: $org, id: $id) { result } }
  `);
}
