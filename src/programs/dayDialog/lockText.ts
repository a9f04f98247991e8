import type { UnlockRule } from "../../core/programs/ProgramPlan";
import { UnlockSchedule } from "../../core/programs/UnlockSchedule";

/** When a locked task opens. */
export function lockText(rule: UnlockRule | undefined, date: string): string | undefined {
  const days = UnlockSchedule.daysToUnlock(rule, date);
  if (days < 0) return undefined;
  if (days === 0) return "Unlocks in less than one day";
  return `Unlocks in ${days} ${days === 1 ? "day" : "days"}`;
}
