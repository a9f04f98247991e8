import { AdminDataService } from "../../../core/server/AdminDataService";
import { adminGraphql, type ResultOf } from "../../../core/server/graphql";
import { instanceOf } from "../../../core/server/instanceOf";

const scriptResults = adminGraphql(`
  query scriptResults($org: Uuid!, $scriptId: Uuid!) {
    scriptResults(org: $org, scriptId: $scriptId, first: 80) {
      entries {
        id
        scriptId
        status
        log
        createdAt
      }
    }
  }
`);

type ScriptResult = NonNullable<
  NonNullable<ResultOf<typeof scriptResults>["scriptResults"]>["entries"]
>[number];

/** The runs of scripts and what they logged. */
export class ScriptResultModel extends AdminDataService {
  override readonly path = "scriptResults";
  override readonly listQuery = scriptResults;

  static get Instance(): ScriptResultModel {
    return instanceOf(ScriptResultModel);
  }

  /** The last runs of a script, the newest first. */
  async runsOf(scriptId: string): Promise<ScriptResult[]> {
    const { data } = await this.queryNoUpdate(scriptResults, { scriptId }, { fetchPolicy: "network-only" });
    const runs = data?.scriptResults?.entries ?? [];
    return [...runs].sort((a, b) => Date.parse(b.createdAt ?? "") - Date.parse(a.createdAt ?? ""));
  }
}
