import { AdminDataService } from "../../core/server/AdminDataService";
import { adminGraphql } from "../../core/server/graphql";

/** Codes by which people join the org. */
export class InviteAdminService extends AdminDataService {
  override readonly path = "invites";

  override readonly listQuery = adminGraphql(`
    query invites($org: Uuid!) {
      invites(org: $org) { name id status }
    }
  `);

  override readonly itemQuery = adminGraphql(`
    query invite($org: Uuid!, $query: String) {
      invites(org: $org, query: $query) {
        name description id status terms action handle code createdAt updatedAt
      }
    }
  `);

  override readonly createString = adminGraphql(`
    mutation createInvite($org: Uuid!) { createInvite(org: $org) }
  `);

  override readonly updateString = adminGraphql(`
    mutation updateInvite(
      $org: Uuid!
      $id: Uuid!
      $name: String
      $terms: String
      $status: String
      $description: String
      $handle: String
    ) {
      updateInvite(
        org: $org
        id: $id
        name: $name
        terms: $terms
        status: $status
        description: $description
        handle: $handle
      )
    }
  `);

  override readonly deleteString = adminGraphql(`
    mutation deleteInvite($org: Uuid!, $id: Uuid!) { deleteInvite(org: $org, id: $id) { result } }
  `);
}
