import { graphql } from "../../core/server/graphql";
import { instanceOf } from "../../core/server/instanceOf";
import { UserDataService } from "../../core/server/UserDataService";

const invokeScript = graphql(`
  mutation invokeScript($org: Uuid!, $id: Uuid!, $jsonParams: String) {
    invokeScript(org: $org, id: $id, jsonParams: $jsonParams) {
      result
      errorMsg
      resultMsg
      finalValue
      requestId
    }
  }
`);

/** Runs the scripts that an org wrote for its members. */
export class ScriptRunService extends UserDataService {
  static get Instance(): ScriptRunService {
    return instanceOf(ScriptRunService);
  }

  async runScript(id: string, params: Record<string, unknown>): Promise<void> {
    await this.mutateNoRefetch({ id, jsonParams: JSON.stringify(params) }, invokeScript);
  }
}
