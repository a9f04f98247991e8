import { AdminDataService } from "../../core/server/AdminDataService";
import type { Reply } from "../../core/server/GraphClient";
import { adminGraphql, type ResultOf, type VariablesOf } from "../../core/server/graphql";
import { instanceOf } from "../../core/server/instanceOf";

const conditionsQuery = adminGraphql(`
  query notificationConditions($org: Uuid!) {
    notificationConditions(org: $org) {
      id
      entity
      entityId
      condition
      updateCondition
      reminderDelay
      reminderDt
      reminderTz
    }
    swimlanes(org: $org) { name handle id icon color status createdAt updatedAt }
    trackers(org: $org) { name handle id icon color status }
  }
`);

const applyCondition = adminGraphql(`
  mutation applyCondition(
    $org: Uuid!
    $entity: String!
    $entityId: Uuid!
    $reminderDt: Int
    $reminderTz: String
    $condition: String
    $updateCondition: String
    $reminderDelay: Int
  ) {
    applyCondition(
      org: $org
      entity: $entity
      entityId: $entityId
      reminderDt: $reminderDt
      reminderTz: $reminderTz
      condition: $condition
      updateCondition: $updateCondition
      reminderDelay: $reminderDelay
    ) { result }
  }
`);

export type NotificationCondition = Partial<
  NonNullable<ResultOf<typeof conditionsQuery>["notificationConditions"]>[number]
>;

/** When members are notified of new and changed dispatches, by swimlane and by tracker. */
export class NotificationConditionService extends AdminDataService {
  override readonly path = "notificationConditions";
  override readonly listQuery = conditionsQuery;

  static get Instance(): NotificationConditionService {
    return instanceOf(NotificationConditionService);
  }

  /** As the server has them now, with all that can have one. */
  async readAll() {
    const { data } = await this.queryNoUpdate(conditionsQuery, {}, { fetchPolicy: "no-cache" });
    return {
      notificationConditions: data.notificationConditions ?? [],
      swimlanes: data.swimlanes ?? [],
      trackers: data.trackers ?? [],
    };
  }

  applyCondition({
    id: _,
    ...condition
  }: NotificationCondition): Promise<Reply<ResultOf<typeof applyCondition>>> {
    return this.mutate(condition as VariablesOf<typeof applyCondition>, applyCondition);
  }
}
