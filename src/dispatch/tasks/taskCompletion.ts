/*
 * Decides whether a task is there on a date and whether the member's entries complete it. An entry
 * counts when it was written in one of the variant's trackers and its date gives the same period
 * key as the date asked for; one such entry is enough. Presence is a separate question, answered
 * by a date mask and by a rule for the signed-in user, and a missing mask or date doesn't hide a
 * grouped task.
 */
import type { ProgramTaskItem, ProgramVariant } from "../../core/programs/ProgramPlan";
import { ProgramStatus } from "../../core/programs/ProgramStatus";
import { AppContext } from "../../core/server/AppContext";
import { type Dayjs, machineFormat } from "../../core/support/dates/dates";
import { periodKey } from "../../core/support/dates/periodKey";
import { RuleEngine } from "../../expressions/conditions/RuleEngine";
import { CronMaskMatcher } from "../../expressions/daymask/CronMaskMatcher";
import type { Dispatch } from "../record/Dispatch";

type DateLike = Dayjs | Date | string;
type Entry = Pick<Dispatch, "id" | "trackerId" | "when">;

/**
 * Brings one tracker or a list into the same form: "a" gives ["a"], and a missing or empty filter
 * gives [], so that no entry completes the task.
 */
export const completingTrackers = ({ filter }: ProgramVariant): string[] => [filter || []].flat();

/** The entries that complete a task on a date, in the order of the list. */
export function resultListFromDispatchList<E extends Entry>(
  variant: ProgramVariant | undefined,
  dispatches: readonly E[],
  date: DateLike | null | undefined,
): E[] {
  if (!variant || !date) return [];
  const trackers = completingTrackers(variant);
  const pattern = variant.dateMatch || "YYYY-MM-DD";
  const done = dispatches.filter(({ trackerId }) => trackers.includes(trackerId ?? ""));
  // With "*", entries of any date count, so no period key is made. The date must still be given,
  // as the check above returns first.
  if (pattern === "*") return done;
  const period = periodKey(date, pattern);
  return done.filter(({ when }) => periodKey(when ?? "", pattern) === period);
}

/**
 * Knows just two outcomes: a begun or locked task has to be told apart elsewhere.
 */
export const resultFromDispatchList = (
  variant: ProgramVariant | undefined,
  dispatches: readonly Entry[],
  date: DateLike,
): ProgramStatus =>
  resultListFromDispatchList(variant, dispatches, date).length > 0
    ? ProgramStatus.Complete
    : ProgramStatus.New;

/** Whether a grouped task is there on the date. */
export const checkDateMask = (item: ProgramTaskItem | undefined, date: DateLike | undefined): boolean =>
  !item?.cronMask || !date || CronMaskMatcher.run(item.cronMask, { date });

/** Whether the task is there for the signed-in member on the date. */
export const checkRule = (variant: ProgramVariant | undefined, date: DateLike): boolean =>
  RuleEngine.run(variant?.rule, { userId: AppContext.userId, date: machineFormat(date) });
