import { TrackerAdminModel } from "../../../core/entities/TrackerAdminModel";
import { useWatchedList } from "../../../core/entities/useWatchedList";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import EntityMultiSelect from "./EntityMultiSelect";
import EntitySelect from "./EntitySelect";

export default function TrackersField(props: FieldWidgetProps) {
  const trackers = useWatchedList(
    () => TrackerAdminModel.Instance.list(),
    (data) => data.trackers,
  );
  return props.config?.mode === "multi" ? (
    <EntityMultiSelect {...props} entities={trackers} />
  ) : (
    <EntitySelect {...props} entities={trackers} canBeUnset />
  );
}
