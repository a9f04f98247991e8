/** When people are told of new and changed dispatches. */
import { newRecordOf } from "../../recordKinds";
import type { OrgRecord } from "../../records";
import { givenOnly, type Operations } from "../endpoint";
import { find } from "./recordOperations";

type Condition = { entity: string; entityId: string } & Partial<OrgRecord>;

export const notificationOperations: Operations = {
  /** A swimlane or tracker has one condition at most. */
  applyCondition({ org: _, ...args }: Condition & { org: string }, { org }) {
    const { entity, entityId } = args;
    // Used as a check only: it throws if the swimlane or tracker is missing. Every entity other
    // than the swimlane one is looked for among the trackers.
    find(org, entity === "lumaro.swimlane" ? "swimlanes" : "trackers", entityId);
    const conditions = org.records.notificationConditions;
    // Entity and entityId together are the key. A second call for the same pair changes the
    // condition found here and answers the same id, so the list doesn't grow.
    const known = conditions.find((other) => other.entity === entity && other.entityId === entityId);
    const condition = known ?? newRecordOf("notificationConditions", {});
    if (!known) conditions.push(condition);
    Object.assign(condition, givenOnly(args), { updatedAt: new Date().toISOString() });
    return { id: condition.id, result: true };
  },
};
