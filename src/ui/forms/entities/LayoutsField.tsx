import { LayoutService } from "../../../core/entities/LayoutService";
import { useWatchedList } from "../../../core/entities/useWatchedList";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import EntitySelect from "./EntitySelect";

export default function LayoutsField(props: FieldWidgetProps) {
  const layouts = useWatchedList(
    () => LayoutService.Instance.list({ query: props.config?.query ?? "all" }),
    (data) => data.layouts,
  );
  return <EntitySelect {...props} entities={layouts} canBeUnset />;
}
