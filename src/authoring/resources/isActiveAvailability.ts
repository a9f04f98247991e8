import { type Dayjs, machineFormat } from "../../core/support/dates/dates";
import type { ResourceAvailability } from "./AvailabilityService";

/** Whether a window can be booked, now or later: its period lasts until the end of its last day. */
export const isActiveAvailability = ({ status, periodEnd }: ResourceAvailability, now: Dayjs): boolean =>
  status !== "retired" && (!periodEnd || machineFormat(now) <= periodEnd);
