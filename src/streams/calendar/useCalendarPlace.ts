import { useMemo, useState } from "react";
import { type CalendarDay, type DayWork, dayOfWork, todayHere } from "../../core/support/dates/calendarDay";
import { type Dayjs, dayjs, machineFormat } from "../../core/support/dates/dates";
import { useTimeZone } from "../../core/support/dates/useToday";
import { useFoundPlace, useToldPlace } from "../../ui/layout/usePlaceHere";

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

/** The same place as days of the calendar, which a journey to another time zone leaves alone. */
type KeptPlace = { ctx: CalendarDay; day?: CalendarDay };

const kept = ({ ctx, day }: CalendarPlace): KeptPlace => ({
  ctx: machineFormat(ctx),
  day: day && machineFormat(day),
});
const placeOf = ({ ctx, day }: KeptPlace): CalendarPlace => ({
  ctx: dayjs(ctx),
  day: day ? dayjs(day) : undefined,
});

/** With the day on which somebody put it there. */
type ChosenPlace = DayWork & { days: KeptPlace };

const chosen = (days: KeptPlace): ChosenPlace => ({ days, day: todayHere(), usedAt: Date.now() });

/**
 * Where a calendar stands. It begins with this week, or where somebody left it who comes back to it. On a later day that
 * would be last week, also where it stayed open meanwhile.
 */
export function useCalendarPlace() {
  const zone = useTimeZone();
  const left = useFoundPlace<ChosenPlace>("calendar");
  const isOfToday = left && dayOfWork(left) === left.day;
  const [place, setPlace] = useState(isOfToday ? left : chosen({ ctx: todayHere() }));
  useToldPlace("calendar", () => place);
  const { days } = place;
  // biome-ignore lint/correctness/useExhaustiveDependencies: a day begins at another moment elsewhere
  const ctx = useMemo(() => dayjs(days.ctx), [days.ctx, zone]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: as above
  const day = useMemo(() => (days.day ? dayjs(days.day) : undefined), [days.day, zone]);
  const moves = useMemo(() => {
    const change = (next: (now: KeptPlace) => KeptPlace) => setPlace((now) => chosen(next(now.days)));
    return {
      move: (ctx: Dayjs) => change((now) => kept(movePlace(placeOf(now), ctx))),
      /** Shows a date that somebody asked for. Where a day is open, that date opens in its place. */
      goTo: (date: Dayjs) => change((now) => kept({ ctx: date, day: now.day ? date : undefined })),
      select: (day?: Dayjs) => change((now) => ({ ...now, day: day && machineFormat(day) })),
    };
  }, []);
  return { ctx, day, ...moves };
}
