import { dayOf } from "../../core/support/dates/dates";

const dayLength = 86_400_000;

type Dated = { startTime?: string | null; when?: string | null };

/** The reader's day of a dispatch: what begins in Auckland on the 5th at nine is still on the 4th in Stockholm. */
export function localDay<Day extends Dated["when"]>({
  startTime,
  when,
}: Dated & { when: Day }): string | Day {
  const start = new Date(startTime ?? "");
  if (Number.isNaN(start.getTime())) return when;
  const day = dayOf(start);
  // Time zones lead to the day beside. A time with any other date, as that of its plan, only says when on its day it is.
  const isElsewhere = when && Math.abs(Date.parse(day) - Date.parse(when)) > dayLength;
  return isElsewhere ? when : day;
}

/** The same dispatch, whose times can be changed on its reader's day. */
export function onLocalDay<Record extends Dated>(dispatch: Record): Record {
  const when = localDay({ when: undefined, ...dispatch });
  if (when === dispatch.when) return dispatch;
  return Object.assign(Object.create(Object.getPrototypeOf(dispatch)), dispatch, { when });
}
