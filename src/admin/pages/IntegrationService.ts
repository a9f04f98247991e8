import { AdminDataService } from "../../core/server/AdminDataService";
import { adminGraphql } from "../../core/server/graphql";

/** What the server does with other systems on behalf of the org. */
export class IntegrationService extends AdminDataService {
  override readonly path = "integrations";

  override readonly listQuery = adminGraphql(`
    query integrations($org: Uuid!) {
      integrations(org: $org) { id action status }
    }
  `);

  override readonly itemQuery = adminGraphql(`
    query integration($org: Uuid!, $query: String) {
      integrations(org: $org, query: $query) { id action configuration status updatedAt createdAt }
    }
  `);

  override readonly createString = adminGraphql(`
    mutation createIntegration($org: Uuid!, $status: String) { createIntegration(org: $org, status: $status) }
  `);

  override readonly updateString = adminGraphql(`
    mutation updateIntegration($org: Uuid!, $id: Uuid!, $action: String, $configuration: String) {
      updateIntegration(org: $org, id: $id, action: $action, configuration: $configuration)
    }
  `);

  override readonly deleteString = adminGraphql(`
    mutation deleteIntegration($org: Uuid!, $id: Uuid!) { deleteIntegration(org: $org, id: $id) { result } }
  `);
}
