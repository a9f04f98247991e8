import { type Dayjs, dayjs } from "../support/dates/dates";
import { addDuration } from "../support/dates/durations";
import { periodKey } from "../support/dates/periodKey";
import type { UnlockRule } from "./ProgramPlan";

type DateLike = Dayjs | Date | string;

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

  /** Whole days until a date opens that is locked; less than a day counts as 0. */
  daysToUnlock(rule: UnlockRule | null | undefined, date: DateLike): number {
    const [kind, value] = read(rule);
    const day = dayjs(date).startOf("day");
    if (kind === "match") return firstDay(day, value).diff(dayjs(), "day");
    return day.diff(kind === "period" ? addDuration(dayjs(), value) : dayjs(), "day");
  },
};

/** All days of a period open with its first one. */
function firstDay(day: Dayjs, pattern: string): Dayjs {
  const before = day.subtract(1, "day");
  const isFirst = !day.isAfter(dayjs()) || periodKey(before, pattern) !== periodKey(day, pattern);
  return isFirst ? day : firstDay(before, pattern);
}

function read(rule: UnlockRule | null | undefined): [kind: string | undefined, value: string] {
  const pieces = typeof rule === "string" ? rule.split(":") : [];
  return pieces.length > 1 ? [pieces[0]!.toLowerCase(), pieces.at(-1)!.trim()] : [undefined, ""];
}
