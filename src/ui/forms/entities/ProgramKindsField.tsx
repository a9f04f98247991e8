import { useWatchedList } from "../../../core/entities/useWatchedList";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import EntitySelect from "./EntitySelect";
import { ProgramKindChoices } from "./orgEntities";

export default function ProgramKindsField(props: FieldWidgetProps) {
  const programKinds = useWatchedList(
    () => ProgramKindChoices.Instance.list(),
    (data) => data.programKinds,
  );
  return <EntitySelect {...props} entities={programKinds} disabled={props.disabled || !programKinds} />;
}
