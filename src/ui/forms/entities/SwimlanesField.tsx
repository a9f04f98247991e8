import { useSwimlanes } from "../../../core/entities/useSwimlanes";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import EntityMultiSelect from "./EntityMultiSelect";
import EntitySelect from "./EntitySelect";

export default function SwimlanesField(props: FieldWidgetProps) {
  const swimlanes = useSwimlanes();
  return props.config?.mode === "multi" ? (
    <EntityMultiSelect {...props} entities={swimlanes} />
  ) : (
    <EntitySelect {...props} entities={swimlanes} instead="id" canBeUnset={props.config?.allowClear} />
  );
}
