import { AdminDataService } from "../../core/server/AdminDataService";
import { adminGraphql } from "../../core/server/graphql";

/** Keys for programs that use the org's data. A secret leaves the server only for the key that is opened. */
export class ApiKeyModel extends AdminDataService {
  override readonly path = "apiKeys";

  override readonly listQuery = adminGraphql(`
    query apiKeys($org: Uuid!) {
      apiKeys(org: $org) { id apiKey entityType entityId status }
    }
  `);

  override readonly itemQuery = adminGraphql(`
    query apiKey($org: Uuid!, $id: Uuid) {
      apiKeys(org: $org, id: $id) { id apiKey apiSecret entityType entityId status createdAt updatedAt }
    }
  `);

  override readonly createString = adminGraphql(`
    mutation addApiKey($org: Uuid!) { addApiKey(org: $org) { result } }
  `);

  override readonly updateString = adminGraphql(`
    mutation updateApiKey($org: Uuid!, $id: Uuid!, $status: String!) {
      updateApiKey(org: $org, id: $id, status: $status) { result }
    }
  `);

  override readonly deleteString = adminGraphql(`
    mutation deleteApiKey($org: Uuid!, $id: Uuid!) { deleteApiKey(org: $org, id: $id) }
  `);

  protected override identify(id: string): object {
    return { id };
  }
}
