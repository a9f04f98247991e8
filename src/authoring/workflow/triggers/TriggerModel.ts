import { AdminDataService } from "../../../core/server/AdminDataService";
import { adminGraphql } from "../../../core/server/graphql";

/** All triggers of the org. Those of one entity are the matter of `TriggerService`. */
export class TriggerModel extends AdminDataService {
  override readonly path = "triggers";
  override readonly listQuery = adminGraphql(`
    query allTriggers($org: Uuid!, $query: String) {
      triggers(org: $org, query: $query) {
        name description id createdAt updatedAt status behaviorKind behaviorId triggerKind triggerId
        cron timezone runPrior runNext environment
      }
    }
  `);
  override readonly itemQuery = adminGraphql(`
    query trigger($org: Uuid!, $query: String) {
      triggers(org: $org, query: $query) {
        name description id createdAt updatedAt status behaviorKind behaviorId triggerKind triggerId
        cron timezone runPrior runNext environment behaviorHandle triggerHandle
      }
    }
  `);
  override readonly createString = adminGraphql(`
    mutation addOrgTrigger(
      $org: Uuid!, $status: String, $behaviorKind: String, $behaviorId: Uuid, $environment: String
    ) {
      addTrigger(
        org: $org, status: $status, behaviorKind: $behaviorKind, behaviorId: $behaviorId,
        environment: $environment
      ) { result }
    }
  `);
  override readonly updateString = adminGraphql(`
    mutation updateOrgTrigger(
      $org: Uuid!, $id: Uuid!, $name: String, $description: String, $status: String, $behaviorKind: String,
      $behaviorId: Uuid, $triggerKind: String, $triggerId: Uuid, $cron: String, $timezone: String,
      $environment: String
    ) {
      updateTrigger(
        org: $org, id: $id, name: $name, description: $description, status: $status,
        behaviorKind: $behaviorKind, behaviorId: $behaviorId, triggerKind: $triggerKind, triggerId: $triggerId,
        cron: $cron, timezone: $timezone, environment: $environment
      ) { result }
    }
  `);
  override readonly deleteString = adminGraphql(`
    mutation deleteTrigger($org: Uuid!, $id: Uuid!) {
      deleteTrigger(org: $org, id: $id) { result }
    }
  `);
}
