import { momentAt } from "./clocks";
import { newRecordOf } from "./recordKinds";
import type { Dispatch, Org, OrgRecord } from "./records";

/** The rule for a dispatch; that of its swimlane comes before that of its tracker. */
function conditionOf({ records }: Org, { swimlaneId, trackerId }: Dispatch): OrgRecord | undefined {
  const about = (wanted: string | null) =>
    records.notificationConditions.find(({ entityId }) => wanted && entityId === wanted);
  return about(swimlaneId) ?? about(trackerId);
}

/** When people are reminded of what is still to come. */
function momentOf(condition: OrgRecord, { startTime, when }: Dispatch): Date | undefined {
  const { reminderDelay, reminderDt, reminderTz } = condition;
  if (condition.condition === "specified_time") {
    return momentAt(String(reminderTz || "UTC"), when, Number(reminderDt ?? 0));
  }
  if (condition.condition !== "reminder" || !startTime) return undefined;
  return new Date(Date.parse(startTime) - Number(reminderDelay || 10) * 60_000);
}

/** Holds the reminder of a new dispatch until its time, where the organisation's rules ask for one. */
export function holdReminder(org: Org, dispatch: Dispatch): void {
  const condition = conditionOf(org, dispatch);
  const moment = condition && momentOf(condition, dispatch);
  if (!moment || moment.getTime() <= Date.now()) return;
  const about = org.records.trackers.find(({ id }) => id === dispatch.trackerId)?.name ?? dispatch.body;
  org.records.notifications.push(
    newRecordOf("notifications", {
      ...{ entity: "lumaro.dispatch", entityId: dispatch.id, eventDate: moment.toISOString() },
      metaData: JSON.stringify({ about, to: org.members.get(dispatch.userId ?? "")?.person.name }),
    }),
  );
}
