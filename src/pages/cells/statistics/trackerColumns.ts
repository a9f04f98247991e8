import type { CSSProperties } from "react";
import { dayjs } from "../../../core/support/dates/dates";
import type { QueryStatistics } from "../../../dispatch/statistics/StatisticsModel";
import { ChartCompute } from "../../../expressions/charts/ChartCompute";
import type { EditorAction } from "../../../ui/menus/EditorActionsMenu";

/** A column of the statistics: the entries of some trackers. */
export type StatisticsColumn = {
  title?: string;
  icon?: string;
  handles?: string[];
  /** The colour of the last range that holds, over `days` since the latest entry and their `count`. */
  formatBackground?: { range: string; color: string }[];
  /** The same, by colour. Used without the other. */
  conditionalBackground?: Record<string, string>;
  /** What can be done from the list of entries; `options` begin a new one. */
  actions?: EditorAction[];
};

type UserTrackerColumn = { count: number; latestActivity?: string };

type TrackerResult = NonNullable<QueryStatistics["results"]>[number];

export function resultsByUser({ results }: Pick<QueryStatistics, "results">) {
  const byUser = new Map<string | null, TrackerResult[]>();
  for (const result of results ?? []) {
    const own = byUser.get(result.userId);
    if (own) own.push(result);
    else byUser.set(result.userId, [result]);
  }
  return byUser;
}

/** What one person has entered, column by column. */
export function trackerColumns(
  own: readonly TrackerResult[] = [],
  columns: readonly StatisticsColumn[] = [],
): UserTrackerColumn[] {
  return columns.map(({ handles = [] }) => {
    const counted = own.filter(({ trackerHandle }) => handles.includes(trackerHandle ?? ""));
    return {
      count: counted.reduce((sum, { count }) => sum + (count ?? 0), 0),
      latestActivity: counted
        .flatMap(({ latestActivity }) => latestActivity ?? [])
        .toSorted()
        .at(-1),
    };
  });
}

/** `until` is the day from which the days since the latest entry are counted back. */
export function columnStyle(
  { count, latestActivity }: UserTrackerColumn,
  { formatBackground, conditionalBackground }: StatisticsColumn,
  until: Date,
): CSSProperties | undefined {
  const days = latestActivity ? dayjs(until).diff(latestActivity, "day") : -1;
  // The server doesn't tell for which day the latest entry was.
  const scope = { days, count, when: -1 };
  return ChartCompute.backgroundToStyle(
    formatBackground
      ? ChartCompute.backgroundColorList(formatBackground, scope)
      : ChartCompute.backgroundColor(conditionalBackground, scope),
  );
}
