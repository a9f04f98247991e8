import { holdReminder } from "../../pendingNotifications";
import { dayHere } from "../../queries/days";
import type { Org, OrgRecord } from "../../records";
import type { Add } from "../newRecord";

/** When people are told of dispatches, and the reminders that wait for their time. */
export function seedReminders(org: Org, add: Add): void {
  const { swimlanes, trackers } = org.records;
  const rule = (entity: string, record: OrgRecord, fields: Partial<OrgRecord>) =>
    add("notificationConditions", `${entity}-${record.handle}`, "", {
      entity: `lumaro.${entity}`,
      entityId: record.id,
      updateCondition: "none",
      reminderDelay: 10,
      ...fields,
    });
  rule("swimlane", swimlanes[0]!, { condition: "now", updateCondition: "notify" });
  rule("swimlane", swimlanes[1]!, { condition: "never" });
  rule("tracker", trackers[0]!, {
    condition: "specified_time",
    reminderDt: 18 * 60,
    reminderTz: "Europe/Berlin",
  });
  rule("tracker", trackers.find(({ handle }) => handle === "call")!, {
    condition: "reminder",
    updateCondition: "always",
    reminderDelay: 30,
  });

  const today = dayHere();
  for (const dispatch of org.dispatches.between(today, undefined)) holdReminder(org, dispatch);
}
