import { AppContext } from "../../../core/server/AppContext";
import { DateFormats } from "../../../core/support/dates/DateFormats";
import type { Dispatch } from "../../../dispatch/record/Dispatch";
import { keyOfDay } from "../../../expressions/charts/TimeSeriesLabels";
import { RuleEngine } from "../../../expressions/conditions/RuleEngine";
import type { PageValues } from "../../host/PageState";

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

type ConnectedCell = {
  cell: { connect?: { source?: string } };
  data: PageValues["data"];
  date?: Date;
  user?: { id?: string | null };
};

const none: readonly Dispatch[] = [];

export const ScheduleMatcher = {
  findMatchingFromList(
    dispatches: readonly Dispatch[],
    spec: ScheduleMatchSpec | undefined,
    date: Date | undefined,
    userId = AppContext.userId,
  ): Dispatch[] {
    if (!date || !spec) return [];
    const { tracker, trackers, match, condition, entryCondition } = spec;
    if (!RuleEngine.run(condition, { userId, date })) return [];
    const keyOf = keyOfDay(match || DateFormats.MatchDay);
    const day = keyOf(date);
    return dispatches.filter(
      (dispatch) =>
        (!tracker || dispatch.trackerHandle === tracker) &&
        (!trackers || trackers.includes(dispatch.trackerHandle ?? "")) &&
        keyOf(dispatch.when) === day &&
        RuleEngine.run(entryCondition, { userId, values: dispatch.values, dispatch }),
    );
  },

  /** The dispatches of a cell's data source that match on the page's day. */
  findMatching({ cell, data, date, user }: ConnectedCell, spec: ScheduleMatchSpec | undefined): Dispatch[] {
    return ScheduleMatcher.findMatchingFromList(
      ScheduleMatcher.connectedData({ cell, data, date }),
      spec,
      date,
      user?.id ?? undefined,
    );
  },

  connectedData: ({ cell, data, date }: ConnectedCell): readonly Dispatch[] =>
    (date && data[cell.connect?.source ?? ""]?.ls) || none,
};
