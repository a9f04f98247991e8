import { type Dayjs, dayjs } from "../../../core/support/dates/dates";
import { periodKey } from "../../../core/support/dates/periodKey";
import type { Dispatch } from "../../../dispatch/record/Dispatch";
import type { GridColumn } from "./GridColumn";

/** The entries of the day, week or month that lies `period` from now. */
export function entriesOfPeriod(
  dispatches: readonly Dispatch[],
  { match = "YYYY-MM-DDTHH:mm:ssZ", period }: GridColumn,
  now: Dayjs = dayjs(),
): Dispatch[] {
  const [amount, unit] = period?.trim().split(/\s+/) ?? [];
  const wanted = periodKey(amount && unit ? now.add(Number(amount), unit as "day") : now, match);
  return dispatches.filter(({ when }) => when && periodKey(when, match) === wanted);
}
