import { isAsSent } from "../../../core/saving/addOnce";
import { AdminDataService } from "../../../core/server/AdminDataService";
import { adminGraphql, type ResultOf } from "../../../core/server/graphql";
import { instanceOf } from "../../../core/server/instanceOf";

const entityTriggers = adminGraphql(`
  query triggers($org: Uuid!, $query: String!) {
    triggers(org: $org, query: $query) {
      id behaviorKind behaviorId triggerKind triggerId name description status createdAt updatedAt
    }
  }
`);

const addTrigger = adminGraphql(`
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

/** Starts a behaviour, such as a script, when something happens to the entity that it belongs to. */
export type TriggerRecord = NonNullable<ResultOf<typeof entityTriggers>["triggers"]>[number];

/** The triggers of one entity: those that it fires. */
export class TriggerService extends AdminDataService {
  override readonly path = "triggers";

  static get Instance(): TriggerService {
    return instanceOf(TriggerService);
  }

  addTrigger(triggerId: string, values: object): Promise<string | undefined> {
    return this.addOnce({ ...values, triggerId }, addTrigger, async (here) =>
      (await here.triggersOf(triggerId)).filter((trigger) => isAsSent(trigger, values)).map(({ id }) => id),
    );
  }

  /** As the server has them now. */
  async triggersOf(entityId: string): Promise<TriggerRecord[]> {
    const query = `parent:${entityId}`;
    return this.recordsIn(
      await this.queryNoUpdate(entityTriggers, { query }, { fetchPolicy: "network-only" }),
    );
  }
}
