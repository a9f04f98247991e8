import { useEffect, useRef } from "react";
import { GroupService } from "../../../core/entities/GroupService";
import { useWatchedList } from "../../../core/entities/useWatchedList";
import { AppContext } from "../../../core/server/AppContext";
import { GroupsByUserService } from "../../../core/server/GroupsByUserService";
import { isMissing } from "../../../core/support/isMissing";
import FieldSelect from "../choice/FieldSelect";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import type { Entity } from "./EntitySelect";

export default function GroupsField(props: FieldWidgetProps) {
  return props.config?.admin === false ? <OwnGroups {...props} /> : <AllGroups {...props} />;
}

function AllGroups(props: FieldWidgetProps) {
  const groups = useWatchedList(
    () => GroupService.Instance.list(),
    (data) => data.groups,
  );
  return <GroupSelect {...props} groups={groups} />;
}

function OwnGroups(props: FieldWidgetProps) {
  const groups = useWatchedList(
    () => GroupsByUserService.Instance.watch({ id: AppContext.userId }),
    (data) => data.groupsByUserId,
  );
  return <GroupSelect {...props} groups={groups} />;
}

function GroupSelect(props: FieldWidgetProps & { groups: readonly Entity[] | undefined }) {
  const { field, value, ls, change, groups } = props;
  const hasAppliedDefault = useRef(false);

  // Once only: somebody who clears the field afterwards means it.
  useEffect(() => {
    if (value || hasAppliedDefault.current) return;
    hasAppliedDefault.current = true;
    if (!isMissing(ls?.[4])) change(field, ls?.[4]);
  });

  const options = (groups ?? []).map(({ id, name }) => ({ display: name ?? "", value: id }));
  return <FieldSelect {...props} options={options} />;
}
