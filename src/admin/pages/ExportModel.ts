import { AdminDataService } from "../../core/server/AdminDataService";
import { adminGraphql } from "../../core/server/graphql";

/** What other programs fetch from the org, such as a calendar to subscribe to. */
export class ExportModel extends AdminDataService {
  override readonly path = "exports";

  override readonly listQuery = adminGraphql(`
    query exports($org: Uuid!) {
      exports(org: $org) { id query name status userId kind createdAt updatedAt url }
    }
  `);

  override readonly itemQuery = adminGraphql(`
    query export($org: Uuid!, $query: String) {
      exports(org: $org, query: $query) {
        id
        query
        name
        status
        userId
        lastResult
        kind
        url
        locationPath
        displayName
        subject
        createdAt
        updatedAt
      }
    }
  `);

  override readonly createString = adminGraphql(`
    mutation createExport($org: Uuid!, $kind: String, $status: String) {
      createExport(org: $org, kind: $kind, status: $status) { result id }
    }
  `);

  override readonly updateString = adminGraphql(`
    mutation updateExport(
      $org: Uuid!
      $id: Uuid!
      $name: String
      $query: String
      $status: String
      $subject: String
      $displayName: String
      $locationPath: String
    ) {
      updateExport(
        org: $org
        id: $id
        name: $name
        query: $query
        status: $status
        subject: $subject
        displayName: $displayName
        locationPath: $locationPath
      ) { result }
    }
  `);

  override readonly deleteString = adminGraphql(`
    mutation deleteExport($org: Uuid!, $id: Uuid!) { deleteExport(org: $org, id: $id) { result } }
  `);
}
