import { AdminDataService } from "../../../core/server/AdminDataService";
import { adminGraphql } from "../../../core/server/graphql";

/** The small tables that the org keeps. Their rows have a service of their own. */
export class DropletModel extends AdminDataService {
  override readonly path = "droplets";
  override readonly listQuery = adminGraphql(`
    query droplets($org: Uuid!) {
      droplets(org: $org) { id handle name description notes opts status createdAt updatedAt }
    }
  `);
  override readonly itemQuery = adminGraphql(`
    query droplet($org: Uuid!, $query: String) {
      droplets(org: $org, query: $query) {
        id handle name description notes opts status createdAt updatedAt
      }
    }
  `);
  override readonly createString = adminGraphql(`
    mutation addDataDroplet($org: Uuid!) { addDataDroplet(org: $org) { result id } }
  `);
  override readonly updateString = adminGraphql(`
    mutation updateDataDroplet(
      $org: Uuid!, $id: Uuid!, $name: String, $handle: String, $description: String, $status: String,
      $notes: String, $opts: String
    ) {
      updateDataDroplet(
        org: $org, id: $id, name: $name, handle: $handle, description: $description, status: $status,
        notes: $notes, opts: $opts
      ) { result }
    }
  `);
  override readonly deleteString = adminGraphql(`
    mutation deleteDataDroplet($org: Uuid!, $id: Uuid!) {
      deleteDataDroplet(org: $org, id: $id) { result }
    }
  `);
}
