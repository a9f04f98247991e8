import { DateFormats } from "../../../core/support/dates/DateFormats";
import { type Dayjs, dayjs } from "../../../core/support/dates/dates";
import { periodKey } from "../../../core/support/dates/periodKey";
import type { Dispatch } from "../../../dispatch/record/Dispatch";
import type { GridColumn } from "./GridColumn";

/** A day of the period that lies `period` from now. */
export function dayOfPeriod({ period }: Pick<GridColumn, "period">, now: Dayjs = dayjs()): Dayjs {
  const [amount, unit] = period?.trim().split(/\s+/) ?? [];
  return amount && unit ? now.add(Number(amount), unit as "day") : now;
}

/** The entries of the day, week or month that lies `period` from now. */
export function entriesOfPeriod(
  dispatches: readonly Dispatch[],
  { match, period }: GridColumn,
  now?: Dayjs,
): Dispatch[] {
  const pattern = match || DateFormats.MatchDay;
  const wanted = periodKey(dayOfPeriod({ period }, now), pattern);
  return dispatches.filter(({ when }) => when && periodKey(when, pattern) === wanted);
}
