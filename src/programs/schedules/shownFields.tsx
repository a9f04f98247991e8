import type { ShownField } from "../../core/saving/mergeAsking";
import { dayjs } from "../../core/support/dates/dates";
import { timeRange } from "../../core/support/dates/minutesOfDay";
import { useLatest } from "../../core/support/state/useLatest";
import { namesOfDays } from "../../ui/forms/dates/weekdays";
import type { ClusterEntry } from "./clusterEntryMutations";
import type { DispatchCluster } from "./DispatchClusterUserModel";
import { rangeText } from "./dateRange";
import { readTrackers } from "./readTrackers";

/** How people read the fields of a schedule that two of them changed. */
export const scheduleFields: readonly ShownField[] = [
  { path: "name", resource: "schedules.name", title: "Schedule name" },
  { path: "tz", resource: "form.timezone", title: "Timezone" },
  { path: "dates", resource: "schedules.dates", title: "Date range", show: showDates },
  {
    path: "trackerId",
    resource: "admin.module.tracker",
    title: "Tracker",
    show: (id) => <TrackerName id={id} />,
  },
];

/** What begins also ends: with one from each of two people, it could end before. */
export const scheduleWholes = { dates: ["startDate", "endDate"] };
export const entryWholes = { times: ["startTime", "endTime"] };

export const entryFields: readonly ShownField[] = [
  { path: "body", resource: "form.name", title: "Name" },
  { path: "times", resource: "admin.form.time", title: "Time", show: showTimes },
  {
    path: "dayMask",
    resource: "schedules.days",
    title: "Days",
    show: (mask) => namesOfDays(mask as number) || "---",
  },
];

function TrackerName({ id }: { id: unknown }) {
  const { data: trackers } = useLatest(readTrackers, []);
  return trackers?.find((tracker) => tracker.id === id)?.name ?? "---";
}

function showDates(dates: unknown) {
  const { startDate, endDate } = dates as DispatchCluster;
  return startDate && endDate ? rangeText(dayjs(startDate), dayjs(endDate), "ll") : "---";
}

function showTimes(times: unknown) {
  const { startTime, endTime } = times as ClusterEntry;
  return timeRange(startTime, endTime) ?? "---";
}
