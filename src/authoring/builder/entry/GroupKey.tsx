import { useIntl } from "react-intl";
import { GroupService } from "../../../core/entities/GroupService";
import { useWatchedList } from "../../../core/entities/useWatchedList";
import FieldSelect from "../../../ui/forms/choice/FieldSelect";

type Props = {
  /** Handle of a group, or "default". */
  name: string;
  /** Keys of all entries: each group has one at most. */
  taken: readonly string[];
  onRename: (name: string) => void;
  disabled: boolean;
};

/** Says for which group an entry is. */
export default function GroupKey({ name, taken, onRename, disabled }: Props) {
  const { formatMessage } = useIntl();
  const groups = useWatchedList(
    () => GroupService.Instance.list(),
    (data) => data.groups,
  );
  const everybody = formatMessage({ id: "builder.everybody-else", defaultMessage: "Everybody else" });
  const options = [
    { value: "default", display: everybody },
    ...(groups ?? []).flatMap(({ handle, name: display }) =>
      handle ? { value: handle, display: display || handle } : [],
    ),
  ].filter(({ value }) => value === name || !taken.includes(value));
  // The key of a group that is gone stays visible.
  if (!options.some(({ value }) => value === name)) options.push({ value: name, display: name });
  return (
    <div className="entry-key">
      <FieldSelect
        field="builder-key"
        label={formatMessage({ id: "builder.for-group", defaultMessage: "For" })}
        value={name}
        options={options}
        change={(_, chosen) => onRename(String(chosen))}
        disabled={disabled}
      />
    </div>
  );
}
