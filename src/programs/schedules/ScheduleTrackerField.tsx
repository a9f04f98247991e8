import { useIntl } from "react-intl";
import { useLatest } from "../../core/support/useLatest";
import EntitySelect from "../../ui/forms/entities/EntitySelect";
import type { DispatchCluster } from "./DispatchClusterUserModel";
import { readTrackers } from "./readTrackers";

type ScheduleTrackerFieldProps = { schedule: DispatchCluster; onChange: (trackerId: string | null) => void };

/** What the entries of a schedule are entries of. The form field for trackers lists them for admins only. */
export default function ScheduleTrackerField({ schedule, onChange }: ScheduleTrackerFieldProps) {
  const { trackerId, trackerName } = schedule;
  const { data: trackers } = useLatest(readTrackers, []);
  const { formatMessage } = useIntl();
  return (
    <EntitySelect
      field="trackerId"
      label={formatMessage({ id: "admin.module.tracker", defaultMessage: "Tracker" })}
      value={trackerId}
      entities={trackers ?? [{ id: trackerId, name: trackerName }]}
      canBeUnset
      config={{ allowClear: true }}
      change={(_field, chosen) => onChange((chosen as string) ?? null)}
    />
  );
}
