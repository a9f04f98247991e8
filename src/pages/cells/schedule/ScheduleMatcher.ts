import { AppContext } from "../../../core/server/AppContext";
import { DateFormats } from "../../../core/support/DateFormats";
import { dayjs } from "../../../core/support/dates";
import type { Dispatch } from "../../../dispatch/record/Dispatch";
import { RuleEngine } from "../../../expressions/conditions/RuleEngine";

/** Which dispatches belong to a day of a schedule or to a task. */
export type ScheduleMatchSpec = {
  /** Handles of trackers; both have to allow a dispatch. */
  tracker?: string;
  trackers?: string[];
  /** The format in which a dispatch's day has to equal the page's; a week's pattern takes the week. */
  match?: string;
  /** Looked at once, and for each dispatch. */
  condition?: string;
  entryCondition?: string;
};

export const ScheduleMatcher = {
  findMatchingFromList(
    dispatches: readonly Dispatch[],
    spec: ScheduleMatchSpec | undefined,
    date: Date | undefined,
    userId = AppContext.userId,
  ): Dispatch[] {
    if (!date || !spec) return [];
    const { tracker, trackers, match = DateFormats.MatchDay, condition, entryCondition } = spec;
    if (!RuleEngine.run(condition, { userId, date })) return [];
    const day = dayjs(date).format(match);
    return dispatches.filter(
      (dispatch) =>
        (!tracker || dispatch.trackerHandle === tracker) &&
        (!trackers || trackers.includes(dispatch.trackerHandle ?? "")) &&
        dayjs(dispatch.when).format(match) === day &&
        RuleEngine.run(entryCondition, { userId, values: dispatch.values, dispatch }),
    );
  },
};
