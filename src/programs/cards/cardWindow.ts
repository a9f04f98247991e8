import { type Dayjs, machineFormat } from "../../core/support/dates/dates";
import SwipeCarousel from "../../ui/carousels/SwipeCarousel";

const cardsBefore = Math.round(SwipeCarousel.count / 2);
const week = 7;

/** The days that the row of cards holds, and those around them for which dispatches are asked. */
export type CardWindow = { first: Dayjs; dates: string[]; from: Dayjs; to: Dayjs };

export function cardWindow(centre: Dayjs): CardWindow {
  const first = centre.startOf("day").subtract(cardsBefore, "day");
  return {
    first,
    dates: Array.from({ length: SwipeCarousel.count }, (_, index) => machineFormat(first.add(index, "day"))),
    from: first.subtract(week, "day"),
    to: first.add(SwipeCarousel.count + week, "day"),
  };
}
