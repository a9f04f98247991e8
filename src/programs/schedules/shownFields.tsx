import type { ShownField } from "../../core/saving/mergeAsking";
import { atTime } from "../../core/support/dates/minutesOfDay";
import { useLatest } from "../../core/support/state/useLatest";
import { namesOfDays } from "../../ui/forms/dates/weekdays";
import { FieldKind } from "../../ui/forms/FieldKind";
import { readTrackers } from "./readTrackers";

/** How people read the fields of a schedule that two of them changed. */
export const scheduleFields: readonly ShownField[] = [
  { path: "name", resource: "schedules.name", title: "Schedule name" },
  { path: "tz", resource: "form.timezone", title: "Timezone" },
  { path: "startDate", resource: "label.start", title: "Start", kind: FieldKind.DATE },
  { path: "endDate", resource: "label.end", title: "End", kind: FieldKind.DATE },
  {
    path: "trackerId",
    resource: "admin.module.tracker",
    title: "Tracker",
    show: (id) => <TrackerName id={id} />,
  },
];

const showTime = (minutes: unknown) => atTime(minutes as number);

export const entryFields: readonly ShownField[] = [
  { path: "body", resource: "form.name", title: "Name" },
  { path: "startTime", resource: "label.start", title: "Start", show: showTime },
  { path: "endTime", resource: "label.end", title: "End", show: showTime },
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
