import { AdminDataService } from "../../core/server/AdminDataService";
import { adminGraphql, type ResultOf, type VariablesOf } from "../../core/server/graphql";
import { instanceOf } from "../../core/server/instanceOf";
import { signedOut } from "../../core/server/sessionEvents";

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

/** New ones by org and entity, until the server lists them. */
const sent = new Map<string, NotificationCondition>();
signedOut.listen(() => sent.clear());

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
    const listed = data.notificationConditions ?? [];
    for (const condition of listed) sent.delete(this.keyOf(condition));
    const unlisted = [...sent].flatMap(([key, condition]) =>
      key === this.keyOf(condition) ? condition : [],
    );
    return {
      notificationConditions: [...listed, ...unlisted],
      swimlanes: data.swimlanes ?? [],
      trackers: data.trackers ?? [],
    };
  }

  async applyCondition({ id: _, ...condition }: NotificationCondition): Promise<void> {
    await this.mutate(condition as VariablesOf<typeof applyCondition>, applyCondition);
    sent.set(this.keyOf(condition), condition);
  }

  private keyOf({ entity, entityId }: NotificationCondition): string {
    return `${this.org} ${entity} ${entityId}`;
  }
}
