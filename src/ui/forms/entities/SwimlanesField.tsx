import { SwimlaneService } from "../../../core/entities/SwimlaneService";
import { useWatchedList } from "../../../core/entities/useWatchedList";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import EntityMultiSelect from "./EntityMultiSelect";
import EntitySelect from "./EntitySelect";

export default function SwimlanesField(props: FieldWidgetProps) {
  const swimlanes = useWatchedList(
    () => SwimlaneService.Instance.list(),
    (data) => data.swimlanes,
  );
  return props.config?.mode === "multi" ? (
    <EntityMultiSelect {...props} entities={swimlanes} />
  ) : (
    <EntitySelect {...props} entities={swimlanes} instead="id" canBeUnset={props.config?.allowClear} />
  );
}
