import { ScriptService } from "../../../core/entities/ScriptService";
import { useWatchedList } from "../../../core/entities/useWatchedList";
import { byName } from "../../../core/server/byName";
import FieldSelect from "../choice/FieldSelect";
import { FieldKind } from "../FieldKind";
import type { FieldWidgetProps } from "../FieldWidgetProps";

export default function ScriptListField(props: FieldWidgetProps) {
  return props.display === FieldKind.LIST_SCRIPT ? <Scripts {...props} /> : null;
}

function Scripts(props: FieldWidgetProps) {
  const scripts = useWatchedList(
    () => ScriptService.Instance.list(),
    (data) => data.scripts,
    () => console.error("Failed to load id list"),
  );
  const options = [...(scripts ?? [])]
    .sort(byName)
    .map(({ id, name }) => ({ display: name ?? "", value: id }));
  return <FieldSelect {...props} options={options} />;
}
