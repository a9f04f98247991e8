import { AdminDataService } from "../../../core/server/AdminDataService";
import { adminGraphql, type ResultOf } from "../../../core/server/graphql";
import { instanceOf } from "../../../core/server/instanceOf";

const listQuery = adminGraphql(`
  query triggers($org: Uuid!, $query: String!) {
    triggers(org: $org, query: $query) {
      id behaviorKind behaviorId triggerKind triggerId name description status createdAt updatedAt
    }
  }
`);

/** Starts a behaviour, such as a script, when something happens to the entity that it belongs to. */
export type TriggerRecord = NonNullable<ResultOf<typeof listQuery>["triggers"]>[number];

/** The triggers of one entity: those that it fires. */
export class TriggerService extends AdminDataService {
  override readonly path = "triggers";
  override readonly listQuery = listQuery;
  override readonly itemQuery = adminGraphql(`
    query entityTrigger($org: Uuid!, $query: String) {
      triggers(org: $org, query: $query) {
        id behaviorKind behaviorId triggerKind triggerId name description status createdAt updatedAt
      }
    }
  `);
  override readonly createString = adminGraphql(`
    mutation addTrigger(
      $org: Uuid!, $behaviorKind: String, $behaviorId: Uuid, $triggerKind: String, $triggerId: Uuid,
      $name: String, $description: String, $status: String
    ) {
      addTrigger(
        org: $org, behaviorKind: $behaviorKind, behaviorId: $behaviorId, triggerKind: $triggerKind,
        triggerId: $triggerId, name: $name, description: $description, status: $status
      ) { id result records }
    }
  `);
  override readonly updateString = adminGraphql(`
    mutation updateTrigger(
      $org: Uuid!, $id: Uuid!, $behaviorKind: String, $behaviorId: Uuid, $triggerKind: String,
      $triggerId: Uuid, $name: String, $description: String, $status: String
    ) {
      updateTrigger(
        org: $org, id: $id, behaviorKind: $behaviorKind, behaviorId: $behaviorId, triggerKind: $triggerKind,
        triggerId: $triggerId, name: $name, description: $description, status: $status
      ) { id result records }
    }
  `);

  static get Instance(): TriggerService {
    return instanceOf(TriggerService);
  }

  /** As the server has them now. */
  async triggersOf(entityId: string): Promise<TriggerRecord[]> {
    const query = `parent:${entityId}`;
    return this.recordsIn(await this.queryNoUpdate(listQuery, { query }, { fetchPolicy: "network-only" }));
  }
}
