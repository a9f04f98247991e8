import { LayoutService } from "../../../core/entities/LayoutService";
import { useWatchedList } from "../../../core/entities/useWatchedList";
import AutocompleteInput from "../AutocompleteInput";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import { asText } from "../text/asText";
import EntityMultiSelect from "./EntityMultiSelect";
import EntitySelect, { type EntitySelectProps } from "./EntitySelect";
import { isClassified, type LayoutChoice } from "./useLayouts";

type LayoutsConfig = {
  query?: string;
  /** Offers only what is built as one of these. */
  builders?: readonly string[];
  /** Offers nothing whose builder or, without one, classification begins like this. */
  except?: readonly string[];
  /** Offers only those whose classification begins like this. */
  classification?: string;
  mode?: "multi";
  /** Takes a text as well: the path of a value that names the layout. */
  takesPath?: boolean;
};

const kindOf = ({ builder, classification }: LayoutChoice) =>
  builder ? `${builder}-` : (classification ?? "");

export default function LayoutsField(props: FieldWidgetProps & Pick<EntitySelectProps, "fault">) {
  const {
    query = "all",
    builders,
    except = [],
    classification = "",
    mode,
    takesPath,
  } = (props.config ?? {}) as LayoutsConfig;
  const layouts = useWatchedList(
    () => LayoutService.Instance.list({ query }),
    (data) => data.layouts,
  );
  const offered = layouts?.filter(
    (layout) =>
      (!builders || builders.includes(layout.builder ?? "")) &&
      !except.some((kind) => kindOf(layout).startsWith(kind)) &&
      isClassified(layout, classification),
  );
  if (takesPath) {
    const { field, label, value, change } = props;
    const chosen = layouts?.find(({ id }) => id === value);
    return (
      <AutocompleteInput
        singleLine
        title={label}
        // What nobody named would be chosen by an emptied field.
        entries={(offered ?? []).flatMap(({ id, name }) => (name && id ? [[name, id]] : []))}
        value={{ label: chosen?.name ?? asText(value), value: asText(value) }}
        onChange={(next) => change(field, next.value || undefined)}
      />
    );
  }
  if (mode === "multi") return <EntityMultiSelect {...props} entities={offered} />;
  return <EntitySelect {...props} entities={layouts} offered={offered} canBeUnset />;
}
