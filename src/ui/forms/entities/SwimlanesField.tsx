import { SwimlaneService } from "../../../core/server/SwimlaneService";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import EntityMultiSelect from "./EntityMultiSelect";
import EntitySelect from "./EntitySelect";
import { useWatchedList } from "./useWatchedList";

export default function SwimlanesField(props: FieldWidgetProps) {
  const swimlanes = useWatchedList(
    () => SwimlaneService.Instance.list(),
    (data) => data.swimlanes,
  );
  return props.config?.mode === "multi" ? (
    <EntityMultiSelect {...props} entities={swimlanes} />
  ) : (
    <EntitySelect {...props} entities={swimlanes} instead="id" />
  );
}
