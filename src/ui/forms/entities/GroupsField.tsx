/*
 * Lets a form choose one group. `GroupsLoader` hands its result to state, which becomes the
 * options of the select together with what `withStored` makes of the stored value. Beside that, an
 * effect writes the field's default through `change`.
 */
import { useEffect, useRef, useState } from "react";
import GroupsLoader from "../../../core/entities/GroupsLoader";
import { isMissing } from "../../../core/support/documents/isMissing";
import FieldSelect from "../choice/FieldSelect";
import { withStored } from "../choice/withStored";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import type { Entity } from "./EntitySelect";

export default function GroupsField(props: FieldWidgetProps) {
  const { field, value, defaultValue, config, change } = props;
  const [groups, setGroups] = useState<Entity[]>([]);
  const hasAppliedDefault = useRef(false);

  // Once only: somebody who clears the field afterwards means it.
  useEffect(() => {
    if (value || hasAppliedDefault.current) return;
    // The effect has no dependency list and so runs after each render; the flag is set before
    // `change`, which may cause the next one.
    hasAppliedDefault.current = true;
    if (!isMissing(defaultValue)) change(field, defaultValue);
  });

  const options = groups.map(({ id, name }) => ({ display: name ?? "", value: id }));
  return (
    <GroupsLoader admin={config?.admin !== false} onResult={setGroups}>
      <FieldSelect
        {...props}
        options={withStored(options, value)}
        offersNone={Boolean(value && config?.allowClear)}
      />
    </GroupsLoader>
  );
}
