import type { CSSProperties } from "react";
import type { WeekSelection } from "./weekWindow";

/** In px. */
export const dayWidth = 80;
export const hourHeight = 30;

export const placeOf = ({ startDay, endDay, startHour, endHour }: WeekSelection): CSSProperties => ({
  left: startDay * dayWidth,
  top: startHour * hourHeight,
  width: Math.max(0, endDay - startDay + 1) * dayWidth,
  height: Math.max(0, endHour - startHour) * hourHeight,
});
