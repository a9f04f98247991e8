import { useTrackers } from "../../../core/entities/useTrackers";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import EntityMultiSelect from "./EntityMultiSelect";
import EntitySelect from "./EntitySelect";

export default function TrackersField(props: FieldWidgetProps) {
  const trackers = useTrackers();
  return props.config?.mode === "multi" ? (
    <EntityMultiSelect {...props} entities={trackers} />
  ) : (
    <EntitySelect {...props} entities={trackers} canBeUnset />
  );
}
