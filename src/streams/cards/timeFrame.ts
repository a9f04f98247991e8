import { dayjs } from "../../core/support/dates/dates";
import type { Dispatch } from "../../dispatch/record/Dispatch";

/** From when to when a dispatch takes place, as "8:00 AM - 8:30 AM"; nothing for one without a time. */
export function timeFrame({ startTime, endTime }: Dispatch, separator = " - "): string | undefined {
  if (!startTime) return undefined;
  return `${dayjs(startTime).format("LT")}${separator}${endTime ? dayjs(endTime).format("LT") : ""}`;
}
