/*
 * Offers the swimlanes that the watcher reports, in a select for several or for one, as
 * `config.mode` says. The state starts as undefined and not as an empty list, so the selects can
 * tell "not known yet" from "none".
 */
import { useState } from "react";
import SwimlaneListWatcher from "../../../core/entities/SwimlaneListWatcher";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import EntityMultiSelect from "./EntityMultiSelect";
import EntitySelect, { type Entity } from "./EntitySelect";

export default function SwimlanesField(props: FieldWidgetProps) {
  const [swimlanes, setSwimlanes] = useState<Entity[]>();
  return (
    <SwimlaneListWatcher admin onResult={setSwimlanes}>
      {props.config?.mode === "multi" ? (
        <EntityMultiSelect {...props} entities={swimlanes} />
      ) : (
        <EntitySelect {...props} entities={swimlanes} instead="id" canBeUnset={props.config?.allowClear} />
      )}
    </SwimlaneListWatcher>
  );
}
