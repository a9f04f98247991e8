import { type Dayjs, machineFormat } from "../../core/support/dates";
import type { ResourceAvailability } from "./AvailabilityService";

/** Whether a window counts today. A period admits the days between its two dates, without these. */
export function isActiveAvailability(
  { status, periodStart, periodEnd }: ResourceAvailability,
  now: Dayjs,
): boolean {
  if (status === "retired") return false;
  if (!periodStart && !periodEnd) return true;
  const today = machineFormat(now);
  return Boolean(periodStart && periodEnd) && periodStart! < today && today < periodEnd!;
}
