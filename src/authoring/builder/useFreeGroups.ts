import { useIntl } from "react-intl";
import { GroupService } from "../../core/entities/GroupService";
import { useWatchedList } from "../../core/entities/useWatchedList";

/** Whom a new entry can be for, where each group has one at most: "default" is everybody without one. */
export function useFreeGroups(taken: readonly string[]): { value: string; display: string }[] {
  const { formatMessage } = useIntl();
  const groups = useWatchedList(
    () => GroupService.Instance.list(),
    (data) => data.groups,
  );
  const everybody = formatMessage({ id: "builder.everybody-else", defaultMessage: "Everybody else" });
  return [
    { value: "default", display: everybody },
    ...(groups ?? []).flatMap(({ handle, name }) =>
      handle ? { value: handle, display: name || handle } : [],
    ),
  ].filter(({ value }) => !taken.includes(value));
}
