import { useIntl } from "react-intl";
import FieldSelect from "../../../ui/forms/choice/FieldSelect";
import { useFreeGroups } from "../useFreeGroups";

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
  const options = useFreeGroups(taken.filter((key) => key !== name));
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
