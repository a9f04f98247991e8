/*
 * Offers the program kinds in a select that stays disabled until the watched list is there, even
 * where the form itself would allow a choice.
 */
import { ProgramKindService } from "../../../core/entities/ProgramKindService";
import { useWatchedList } from "../../../core/entities/useWatchedList";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import EntitySelect from "./EntitySelect";

export default function ProgramKindsField(props: FieldWidgetProps) {
  const programKinds = useWatchedList(
    () => ProgramKindService.Instance.list(),
    (data) => data.programKinds,
  );
  return <EntitySelect {...props} entities={programKinds} disabled={props.disabled || !programKinds} />;
}
