import { dayOf } from "./dates";

/** A day of the calendar, "2024-03-06": the same one wherever the device travels. */
export type CalendarDay = string;

export const todayHere = (): CalendarDay => dayOf(new Date());

/** A moment within the day: at midnight sharp, what counts the days that have begun leaves it out. */
export const momentOf = (day: CalendarDay): string => `${day}T00:01`;

/** Something that belongs to a day, and when somebody was last at it: milliseconds since 1970. */
export type DayWork = { readonly day: CalendarDay; readonly usedAt: number };

const longestPause = 3 * 60 * 60_000;

/** Whether somebody is still at it. */
export const isUnderWay = ({ usedAt }: DayWork): boolean => Date.now() - usedAt < longestPause;

/** Who is at something over midnight ends it on the day on which they began. Who comes back to it later does it today. */
export const dayOfWork = (begun: DayWork): CalendarDay => (isUnderWay(begun) ? begun.day : todayHere());
