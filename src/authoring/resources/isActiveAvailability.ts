import { type Dayjs, machineFormat } from "../../core/support/dates";
import type { ResourceAvailability } from "./AvailabilityService";

const day = (date: string) => date.slice(0, 10);

/** Whether a window counts today. A period admits the days between its two dates, without these. */
export function isActiveAvailability(
  { status, periodStart, periodEnd }: ResourceAvailability,
  now: Dayjs,
): boolean {
  if (status === "retired") return false;
  if (!periodStart && !periodEnd) return true;
  const today = day(machineFormat(now));
  return Boolean(periodStart && periodEnd) && day(periodStart!) < today && today < day(periodEnd!);
}
