import { useMemo, useSyncExternalStore } from "react";
import { type CalendarDay, todayHere } from "./calendarDay";
import { followClock } from "./followClock";

/** The current day, also on a screen that stays open past midnight or travels to another time zone. */
export const useCalendarDay = (): CalendarDay => useSyncExternalStore(followClock, todayHere);

/** The same as a moment of that day: the same object as long as the day and the time zone are. */
export function useToday(): Date {
  const day = useCalendarDay();
  const offset = useSyncExternalStore(followClock, () => new Date().getTimezoneOffset());
  // biome-ignore lint/correctness/useExhaustiveDependencies: a moment is on another day elsewhere
  return useMemo(() => new Date(), [day, offset]);
}
