import { atTime } from "../../core/support/dates/minutesOfDay";
import type { NotificationCondition } from "./NotificationConditionService";

const texts: Record<string, string> = {
  now: "Right away",
  never: "None",
  reminder: "Start time | right away",
  specified_time: "Specified time reminder",
  silent: "-- invalid setting --",
  none: "None",
  notify: "Updates within 1 day",
  always: "Always notify updates",
};

/** What holds where nobody has said anything else. */
export const usualCondition = { condition: "reminder", updateCondition: "none", reminderDelay: 10 };

/** What the columns Create, Update, Reminder, Time and Timezone say of a condition. */
export function conditionTexts(stored: NotificationCondition = usualCondition): (string | undefined)[] {
  const { condition, updateCondition, reminderDelay, reminderDt, reminderTz } = stored;
  const isTimed = condition === "specified_time";
  return [
    texts[condition ?? ""] ?? condition ?? "",
    texts[updateCondition ?? ""] ?? updateCondition ?? "",
    condition === "reminder" ? `${reminderDelay || usualCondition.reminderDelay} min prior` : undefined,
    isTimed ? atTime(reminderDt) : undefined,
    (isTimed && reminderTz) || undefined,
  ];
}
