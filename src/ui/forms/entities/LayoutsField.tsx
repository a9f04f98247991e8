import { LayoutService } from "../../../core/entities/LayoutService";
import { useWatchedList } from "../../../core/entities/useWatchedList";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import EntityMultiSelect from "./EntityMultiSelect";
import EntitySelect, { type EntitySelectProps } from "./EntitySelect";
import { isClassified } from "./useLayouts";

type LayoutsConfig = {
  query?: string;
  /** Offers only what is built as one of these. */
  builders?: readonly string[];
  /** Offers only those whose classification begins like this. */
  classification?: string;
  mode?: "multi";
};

export default function LayoutsField(props: FieldWidgetProps & Pick<EntitySelectProps, "fault">) {
  const { query = "all", builders, classification = "", mode } = (props.config ?? {}) as LayoutsConfig;
  const layouts = useWatchedList(
    () => LayoutService.Instance.list({ query }),
    (data) => data.layouts,
  );
  const offered = layouts?.filter(
    (layout) =>
      (!builders || builders.includes(layout.builder ?? "")) && isClassified(layout, classification),
  );
  if (mode === "multi") return <EntityMultiSelect {...props} entities={offered} />;
  return <EntitySelect {...props} entities={layouts} offered={offered} canBeUnset />;
}
