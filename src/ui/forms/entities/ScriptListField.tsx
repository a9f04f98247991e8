import { byName } from "../../../core/server/byName";
import { ScriptService } from "../../../core/server/ScriptService";
import FieldSelect from "../choice/FieldSelect";
import { FieldKind } from "../FieldKind";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import { useWatchedList } from "./useWatchedList";

export default function ScriptListField(props: FieldWidgetProps) {
  const { field, label, value, change, display, className } = props;
  if (display !== FieldKind.LIST_SCRIPT) return null;
  return <Scripts field={field} label={label} value={value} change={change} className={className} />;
}

function Scripts({ field, label, value, change, className }: FieldWidgetProps) {
  const scripts = useWatchedList(
    () => ScriptService.Instance.list(),
    (data) => data.scripts,
    () => console.error("Failed to load id list"),
  );
  const options = [...(scripts ?? [])]
    .sort(byName)
    .map(({ id, name }) => ({ display: name ?? "", value: id }));
  return (
    <FieldSelect
      id={field}
      label={label}
      value={value}
      options={options}
      onChange={(chosen) => change(field, chosen)}
      className={className}
    />
  );
}
