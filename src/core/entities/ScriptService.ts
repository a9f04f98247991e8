import { AdminDataService } from "../server/AdminDataService";
import { adminChanges } from "../server/adminChanges";
import type { Reply } from "../server/GraphClient";
import { adminGraphql, type ResultOf } from "../server/graphql";
import { instanceOf } from "../server/instanceOf";

const invokeScript = adminGraphql(`
  mutation invokeScript($org: Uuid!, $id: Uuid!, $mode: String!, $logLevel: String!) {
    invokeScript(org: $org, id: $id, mode: $mode, logLevel: $logLevel) {
      result
      errorMsg
      resultMsg
    }
  }
`);

/** An org's automation scripts. */
export class ScriptService extends AdminDataService {
  override readonly path = "scripts";

  override readonly listQuery = adminGraphql(`
    query scripts($org: Uuid!) {
      scripts(org: $org) {
        name
        id
        status
        kind
      }
    }
  `);

  override readonly itemQuery = adminGraphql(`
    query script($org: Uuid!, $query: String) {
      scripts(org: $org, query: $query) {
        name
        id
        trigger
        expression
        body
        handle
        kind
        status
      }
    }
  `);

  override readonly createString = adminGraphql(`
    mutation createScript($org: Uuid!, $status: String, $kind: String) {
      createScript(org: $org, status: $status, kind: $kind) {
        id
        result
      }
    }
  `);

  override readonly updateString = adminGraphql(`
    mutation updateScript(
      $org: Uuid!
      $id: Uuid!
      $name: String
      $trigger: String
      $expression: String
      $body: String
      $status: String
      $handle: String
      $kind: String
    ) {
      updateScript(
        org: $org
        id: $id
        name: $name
        trigger: $trigger
        expression: $expression
        body: $body
        status: $status
        handle: $handle
        kind: $kind
      ) {
        result
      }
    }
  `);

  override readonly deleteString = adminGraphql(`
    mutation deleteScript($org: Uuid!, $id: Uuid!) {
      deleteScript(org: $org, id: $id) {
        result
      }
    }
  `);

  static get Instance(): ScriptService {
    return instanceOf(ScriptService);
  }

  /** Runs the script on the server. Its answer also tells what went wrong in it. */
  async invoke(id: string, mode: string, logLevel: string): Promise<Reply<ResultOf<typeof invokeScript>>> {
    const { org } = this;
    const variables = { org, id, mode, logLevel };
    try {
      return await this.client.adminMutate({ mutation: invokeScript, variables, fetchPolicy: "no-cache" });
    } finally {
      adminChanges.tell({ change: "CREATE", org, path: "scriptResults", fields: ["scriptResults"] });
    }
  }
}
