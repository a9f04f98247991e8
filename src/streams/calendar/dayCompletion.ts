import { type Dayjs, dayjs, machineFormat } from "../../core/support/dates/dates";
import { grouped } from "../../core/support/documents/grouped";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import { type DietRule, processDietRules } from "../../dispatch/tasks/processDietRules";
import type { DayCompletion } from "./DayMark";
import type { DaySpan } from "./daySpan";

/** How a page says what a day asks for. */
export type DayStatusConfig = {
  /** Entries due a day. */
  count?: number;
  /** Works out the number of entries due from what was written. */
  countLogic?: { rules?: DietRule[]; prefixNotNull?: string[] };
  /** The format by which dispatches are grouped into days. */
  match?: string;
  /** Handles of the trackers whose entries count. */
  tracker?: string[];
};

const DispatchDayGrouping = {
  filterAndGroup(
    dispatches: readonly Dispatch[],
    format: string,
    handles: readonly string[] = [],
  ): Map<string, Dispatch[]> {
    const counted = dispatches.filter(({ trackerHandle }) => handles.includes(trackerHandle ?? ""));
    return grouped(counted, ({ when }) => machineFormat(dayjs(when), format));
  },
};

/** How many entries a day asks for; worked out once, for the chosen date. */
export function requiredCount(
  config: DayStatusConfig | undefined,
  date: Dayjs,
  userId: string,
  dispatches: readonly Dispatch[],
): number {
  if (!config?.countLogic) return config?.count ?? 0;
  const { rules = [], prefixNotNull = [] } = config.countLogic;
  return processDietRules(userId, date, rules, prefixNotNull, dispatches);
}

/** By the days' labels. */
export function dayCompletion(
  config: DayStatusConfig | undefined,
  required: number,
  dispatches: readonly Dispatch[],
  span: DaySpan | undefined,
): Record<string, DayCompletion> | undefined {
  if (!config?.match) return undefined;
  const groups = DispatchDayGrouping.filterAndGroup(dispatches, config.match, config.tracker);
  const empty = required > 0 ? (span?.days ?? []).map(({ label }) => [label, { required, present: 0 }]) : [];
  return Object.fromEntries([
    ...empty,
    ...[...groups].map(([day, entries]) => [day, { required, present: entries.length }]),
  ]);
}
