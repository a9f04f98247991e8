import type { OpUnitType } from "dayjs";
import { type Dayjs, dayjs } from "../support/dates/dates";
import { addDuration } from "../support/dates/durations";
import { periodKey } from "../support/dates/periodKey";
import type { UnlockRule } from "./ProgramPlan";

type DateLike = Dayjs | Date | string;

const spans: Record<string, OpUnitType | "isoWeek" | "quarter"> = {
  "YYYY-WW": "isoWeek",
  "YYYY-ww": "week",
  "YYYY-MM": "month",
  "YYYY-Q": "quarter",
};

/** Tells when the content of a day opens. */
export const UnlockSchedule = {
  isIncluded(rule: UnlockRule | null | undefined, date: DateLike): boolean {
    const [kind, value] = read(rule);
    const day = dayjs(date).startOf("day");
    const now = dayjs();
    if (kind === "period") return !day.isAfter(addDuration(now, value));
    if (kind === "match") return !day.isAfter(now) || periodKey(day, value) === periodKey(now, value);
    return true;
  },

  /** Whole days until the date opens; less than a day counts as 0. */
  daysToUnlock(rule: UnlockRule | null | undefined, date: DateLike): number {
    const [kind, value] = read(rule);
    const day = dayjs(date).startOf("day");
    // All of a span opens as it begins.
    if (kind === "match") return day.startOf(UnlockSchedule.spanFrom(value) as "week").diff(dayjs(), "day");
    return day.diff(kind === "period" ? addDuration(dayjs(), value) : dayjs(), "day");
  },

  /** The calendar span for which a pattern stands. */
  spanFrom: (pattern: string): string => spans[pattern] ?? "week",
};

function read(rule: UnlockRule | null | undefined): [kind: string | undefined, value: string] {
  const pieces = typeof rule === "string" ? rule.split(":") : [];
  return pieces.length > 1 ? [pieces[0]!.toLowerCase(), pieces.at(-1)!.trim()] : [undefined, ""];
}
