/*
 * Offers the scripts in a select, and draws nothing for a field of another kind than
 * `LIST_SCRIPT`.
 */
import { ScriptService } from "../../../core/entities/ScriptService";
import { useWatchedList } from "../../../core/entities/useWatchedList";
import { FieldKind } from "../FieldKind";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import EntitySelect from "./EntitySelect";

export default function ScriptListField(props: FieldWidgetProps) {
  return props.display === FieldKind.LIST_SCRIPT ? <Scripts {...props} /> : null;
}

/**
 * A component of its own because a hook can't be called conditionally: this way the list is not
 * watched for fields of other kinds.
 */
function Scripts(props: FieldWidgetProps) {
  const scripts = useWatchedList(
    () => ScriptService.Instance.list(),
    (data) => data.scripts,
    () => console.error("Failed to load id list"),
  );
  return <EntitySelect {...props} entities={scripts} />;
}
