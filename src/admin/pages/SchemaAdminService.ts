import { AdminDataService } from "../../core/server/AdminDataService";
import { adminGraphql } from "../../core/server/graphql";

/** The schemas of what an org keeps about its people, its groups and itself. */
export class SchemaAdminService extends AdminDataService {
  override readonly path = "schema";

  override readonly listQuery = adminGraphql(`
    query schemas($org: Uuid!) {
      schema(org: $org) { name id entity status }
    }
  `);

  override readonly itemQuery = adminGraphql(`
    query schema($org: Uuid!, $query: String) {
      schema(org: $org, query: $query) {
        name id access entity text revision status updatedAt createdAt
      }
    }
  `);

  override readonly createString = adminGraphql(`
    mutation createSchema($org: Uuid!) { createSchema(org: $org) }
  `);

  override readonly updateString = adminGraphql(`
    mutation updateSchema(
      $org: Uuid!, $id: Uuid!, $name: String, $access: String, $entity: String, $text: String, $status: String
    ) {
      updateSchema(
        org: $org, id: $id, name: $name, access: $access, entity: $entity, text: $text, status: $status
      )
    }
  `);

  override readonly deleteString = adminGraphql(`
    mutation deleteSchema($org: Uuid!, $id: Uuid!) { deleteSchema(org: $org, id: $id) { result } }
  `);
}
