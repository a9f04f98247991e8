import { useMemo, useSyncExternalStore } from "react";
import { type CalendarDay, todayHere } from "./calendarDay";
import { followClock } from "./followClock";

/** The current day, also on a screen that stays open past midnight or travels to another time zone. */
export const useCalendarDay = (): CalendarDay => useSyncExternalStore(followClock, todayHere);

/** Another value once the device is in another time zone, where the same moment can be on another day. */
export const useTimeZone = (): number =>
  useSyncExternalStore(followClock, () => new Date().getTimezoneOffset());

/** The same as a moment of that day: the same object as long as the day and the time zone are. */
export function useToday(): Date {
  const day = useCalendarDay();
  const zone = useTimeZone();
  // biome-ignore lint/correctness/useExhaustiveDependencies: a moment is on another day elsewhere
  return useMemo(() => new Date(), [day, zone]);
}
