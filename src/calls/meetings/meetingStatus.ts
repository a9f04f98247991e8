import { dayjs } from "../../core/support/dates/dates";

export type MeetingStatus = "early" | "live" | "late";

const toleranceMinutes = 5;

/** A meeting without both of its times can be joined at any time. */
export function meetingStatus(start?: string | null, end?: string | null): MeetingStatus {
  if (!start || !end) return "live";
  const now = dayjs();
  if (now.isBefore(dayjs(start).subtract(toleranceMinutes, "minute"))) return "early";
  return now.isAfter(dayjs(end).add(toleranceMinutes, "minute")) ? "late" : "live";
}
