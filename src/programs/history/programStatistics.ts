import type { ProgramStatRow } from "../../core/programs/ProgramPlan";
import { formatNumber } from "../../core/support/numbers/numbers";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import { ChartCompute } from "../../expressions/charts/ChartCompute";

/** By the trackers' handles, and by their ids. */
export function countByTracker(dispatches: readonly Dispatch[]): Record<string, number> {
  const counts: Record<string, number> = {};
  for (const { trackerHandle, trackerId } of dispatches) {
    for (const tracker of [trackerHandle, trackerId]) {
      if (tracker) counts[tracker] = (counts[tracker] ?? 0) + 1;
    }
  }
  return counts;
}

/** A counter as the plan wants it written. `day` is the number of days that it is measured against. */
export function statValue(row: ProgramStatRow, counts: Record<string, number>, day: number): string {
  const { tracker, trackers = tracker ? [tracker] : [], format = "0,0", progress, expression } = row;
  const value = trackers.reduce((sum, counted) => sum + (counts[counted] ?? 0), 0);
  if (expression) {
    return formatNumber(Number(ChartCompute.compileAndCompute(expression, { day, value })) || 0, format);
  }
  const text = formatNumber(value, format);
  return progress === "days" ? `${text} / ${day}` : text;
}
