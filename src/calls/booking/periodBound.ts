import { momentIn } from "../../core/support/dates/clocksElsewhere";
import { type Dayjs, dayjs, machineFormat } from "../../core/support/dates/dates";

/** When the first or the last day of a window's period begins. Some clients store these days as they begin in UTC. */
export function periodBound(zone: string | null | undefined, stored: string): Dayjs {
  const day = dayjs.utc(stored);
  return day.isSame(day.startOf("day")) ? momentIn(zone, dayjs(machineFormat(day))) : dayjs(stored);
}
