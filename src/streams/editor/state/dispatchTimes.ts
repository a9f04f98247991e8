import { type Dayjs, dayjs } from "../../../core/support/dates/dates";
import { Dispatch } from "../../../dispatch/record/Dispatch";

type Times = { startTime: string; endTime: string };

/** The hour from there on. A dispatch has one day, so its end stays on the day of its start. */
function hourFrom(start: Dayjs): Times {
  const end = start.add(1, "hour");
  const midnight = start.endOf("day");
  return { startTime: start.toISOString(), endTime: (end.isAfter(midnight) ? midnight : end).toISOString() };
}

/** The current hour, on the dispatch's day. */
export function currentHour(when: string): Times {
  return hourFrom(Dispatch.matchDate(new Date(), when).startOf("hour"));
}

/** The hour after the current one; the day's last one when it has no other left. */
export function nextHour(when: string): Times {
  const current = Dispatch.matchDate(new Date(), when).startOf("hour");
  const next = current.add(1, "hour");
  return hourFrom(next.isSame(current, "day") ? next : current);
}

/** An end that the start passes makes way; a start stays where it is. */
export function withTime(
  { when, endTime }: Pick<Dispatch, "when" | "endTime">,
  time: string | Date | Dayjs,
  which: "start" | "end",
): Partial<Times> {
  const moved = Dispatch.matchDate(time, when);
  if (which === "end") return { endTime: moved.toISOString() };
  const isPassed = endTime && !moved.isBefore(Dispatch.matchDate(dayjs(endTime), when));
  return isPassed ? hourFrom(moved) : { startTime: moved.toISOString() };
}
