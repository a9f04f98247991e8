/*
 * Words the days left until a task unlocks: a negative count gives no text, 0 reads as less than
 * one day, and 3 as “Unlocks in 3 days”.
 */
import type { UnlockRule } from "../../core/programs/ProgramPlan";
import { UnlockSchedule } from "../../core/programs/UnlockSchedule";
import { say } from "../../locales/say";

/** When a locked task opens. */
export function lockText(rule: UnlockRule | undefined, date: string): string | undefined {
  const days = UnlockSchedule.daysToUnlock(rule, date);
  if (days < 0) return undefined;
  if (days === 0) return say("programs.unlocks-today", "Unlocks in less than one day");
  return say("programs.unlocks", "Unlocks in {days, plural, one {# day} other {# days}}", { days });
}
