import { useIntl } from "react-intl";
import { useLatest } from "../../core/support/state/useLatest";
import EntitySelect from "../../ui/forms/entities/EntitySelect";
import type { DispatchCluster } from "./DispatchClusterUserModel";
import { readTrackers } from "./readTrackers";

type ScheduleTrackerFieldProps = { schedule: DispatchCluster; onChange: (trackerId: string | null) => void };

/** What the entries of a schedule are entries of. The form field for trackers lists them for admins only. */
export default function ScheduleTrackerField({ schedule, onChange }: ScheduleTrackerFieldProps) {
  const { trackerId, trackerName } = schedule;
  const { data: trackers } = useLatest(readTrackers, []);
  const { formatMessage } = useIntl();
  // Also where it isn't theirs to use.
  const own = { id: trackerId, name: trackerName };
  return (
    <EntitySelect
      field="trackerId"
      label={formatMessage({ id: "admin.module.tracker", defaultMessage: "Tracker" })}
      value={trackerId}
      entities={trackers?.some(({ id }) => id === trackerId) ? trackers : [own, ...(trackers ?? [])]}
      canBeUnset
      config={{ allowClear: true }}
      change={(_field, chosen) => onChange((chosen as string) ?? null)}
    />
  );
}
