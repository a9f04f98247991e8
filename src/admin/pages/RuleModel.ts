import { AdminDataService } from "../../core/server/AdminDataService";
import { adminGraphql } from "../../core/server/graphql";

/** The org's workflow rules: what starts them, and the steps that their entries go through. */
export class RuleModel extends AdminDataService {
  override readonly path = "rules";

  override readonly listQuery = adminGraphql(`
    query rules($org: Uuid!) {
      rules(org: $org) {
        name
        id
        status
      }
    }
  `);

  override readonly itemQuery = adminGraphql(`
    query rule($org: Uuid!, $query: String) {
      rules(org: $org, query: $query) {
        name
        id
        status
        triggerAction
        triggerMatch
        createdAt
        updatedAt
        body
      }
    }
  `);

  override readonly createString = adminGraphql(`
    mutation addRule($org: Uuid!, $status: String) {
      addRule(org: $org, status: $status) {
        result
      }
    }
  `);

  override readonly updateString = adminGraphql(`
    mutation updateRule(
      $org: Uuid!
      $id: Uuid!
      $name: String
      $triggerAction: String
      $triggerMatch: String
      $body: String
      $status: String
    ) {
      updateRule(
        org: $org
        id: $id
        name: $name
        triggerAction: $triggerAction
        triggerMatch: $triggerMatch
        body: $body
        status: $status
      ) {
        result
      }
    }
  `);

  override readonly deleteString = adminGraphql(`
    mutation deleteRule($org: Uuid!, $id: Uuid!) {
      deleteRule(org: $org, id: $id) {
        result
      }
    }
  `);
}
