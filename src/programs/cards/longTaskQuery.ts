import type { ProgramVariant } from "../../core/programs/ProgramPlan";
import { ProgramQueryRewriter } from "../../core/programs/ProgramQueryRewriter";
import { activeForDate, type ProgramDates } from "../../core/programs/programDays";
import { dayjs, machineFormat } from "../../core/support/dates/dates";
import { completingTrackers } from "../../dispatch/tasks/taskCompletion";
import { planOf } from "../days/programDay";
import { type CardWindow, cardWindow } from "./cardWindow";

/** A program or a series kind, with its plan. */
export type CardSource = ProgramDates & { jsonBase?: unknown };

/** What is due once in these periods can have been done long before the days around the cards. */
const longPeriods: Record<string, "month" | "quarter" | "year" | undefined> = {
  "GGGG-MM": "month",
  "YYYY-MM": "month",
  "YYYY-Q": "quarter",
  YYYY: "year",
};

export const isLongTask = ({ dateMatch = "" }: ProgramVariant): boolean =>
  dateMatch === "*" || dateMatch in longPeriods;

/** Before anybody's first entry: series have no start. */
const earliest = "2000-01-01";

/**
 * Asks what was done of the tasks that are due once a month, a quarter, a year or ever; of their trackers alone, since
 * members write thousands of entries a year.
 */
export function longTaskQuery(
  source: CardSource,
  query: string | undefined,
  cards: CardWindow,
): string | undefined {
  const { startDate } = source;
  // Members keep the programs that they had.
  if (startDate && !cards.dates.some((date) => activeForDate([source], true, date).length > 0))
    return undefined;
  const tasks = longTasks(source);
  const trackers = longTrackers(source);
  if (trackers.size === 0) return undefined;
  const starts = tasks.map(({ dateMatch = "" }) => {
    const period = longPeriods[dateMatch];
    return period ? cards.from.startOf(period) : cardWindow(dayjs(startDate ?? earliest)).from;
  });
  // What lies ahead is only planned.
  const today = dayjs();
  const [first] = [...starts, today].map((day) => machineFormat(day)).sort();
  const given = `given trackers [${[...trackers]}]`;
  const narrowed = query
    ?.replace(/\ball trackers\b/i, given)
    // A plan that names none means all, too.
    .replace(/^\s*current user(?=\s+(?:from\b|\$span))/i, `current user, ${given}`);
  return ProgramQueryRewriter.replaceSpan(narrowed, `${first} to ${machineFormat(today)}`);
}

/** Those of the days: what is to be done before the start isn't listed for long. */
function longTasks(source: CardSource): ProgramVariant[] {
  const { days = [], variants = [] } = planOf(source);
  const items = days.flatMap((day) => [...(day?.single ?? []), ...(day?.grouped ?? [])]);
  const handles = new Set(items.map((item) => item?.variant));
  return variants.filter((variant) => handles.has(variant.handle) && isLongTask(variant));
}

/** Those whose earlier entries count. */
export function longTrackers(source: CardSource): ReadonlySet<string> {
  const trackers = new Set(longTasks(source).flatMap(completingTrackers));
  // "Each 15th" would be done by the 15th of an earlier month.
  const repeated = (planOf(source).variants ?? []).filter(({ dateMatch }) => /^d$/i.test(dateMatch ?? ""));
  for (const tracker of repeated.flatMap(completingTrackers)) trackers.delete(tracker);
  return trackers;
}
