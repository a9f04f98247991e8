import { dayOf } from "../../core/support/dates/dates";

const hour = 3_600_000;

type Dated = { startTime?: string | null; when?: string | null };

/** The reader's day of a dispatch: what begins in Auckland on the 5th at nine is still on the 4th in Stockholm. */
export function localDay<Day extends Dated["when"]>({
  startTime,
  when,
}: Dated & { when: Day }): string | Day {
  const start = new Date(startTime ?? "");
  if (Number.isNaN(start.getTime())) return when;
  // A time at which it is that day in no time zone, as one with the date of its plan, only says when on its day it is.
  const sinceMidnight = when ? start.getTime() - Date.parse(when) : 0;
  return sinceMidnight < -14 * hour || sinceMidnight >= 36 * hour ? when : dayOf(start);
}

/** The same dispatch, whose times can be changed on its reader's day. */
export function onLocalDay<Record extends Dated>(dispatch: Record): Record {
  const when = localDay({ when: undefined, ...dispatch });
  if (when === dispatch.when) return dispatch;
  return Object.assign(Object.create(Object.getPrototypeOf(dispatch)), dispatch, { when });
}
