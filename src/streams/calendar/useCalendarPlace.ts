import { useMemo, useState } from "react";
import { type Dayjs, dayjs } from "../../core/support/dates/dates";

type CalendarPlace = {
  /** The weeks on screen begin with that of this date. */
  ctx: Dayjs;
  /** The day whose dispatches are shown in full. */
  day?: Dayjs;
};

/** The calendar somewhere else; the chosen day moves along, as many days of the calendar as the weeks do. */
export function movePlace({ ctx, day }: CalendarPlace, next: Dayjs): CalendarPlace {
  const days = Math.round(next.startOf("day").diff(ctx.startOf("day"), "day", true));
  return { ctx: next, day: day?.add(days, "day") };
}

/** Where a calendar stands. It begins with this week and, with `autoSelect`, with today as the chosen day. */
export function useCalendarPlace(autoSelect = false) {
  const [place, setPlace] = useState<CalendarPlace>(() => {
    const today = dayjs().startOf("day");
    return { ctx: today, day: autoSelect ? today : undefined };
  });
  const moves = useMemo(
    () => ({
      move: (ctx: Dayjs) => setPlace((now) => movePlace(now, ctx)),
      /** Shows a date that somebody asked for. Where a day is open, that date opens in its place. */
      goTo: (date: Dayjs) => setPlace((now) => ({ ctx: date, day: now.day && date.startOf("day") })),
      select: (day?: Dayjs) => setPlace((now) => ({ ...now, day })),
    }),
    [],
  );
  return { ...place, ...moves };
}
