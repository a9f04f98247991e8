/*
 * Takes a task handle as free text, with the tasks found for this program as suggestions, and
 * stores the text whenever it changes. The names that the document carries, together with the one
 * at `pre.id`, decide which tasks are asked for. The same list then serves as the menu and as the
 * proof that the stored handle exists.
 */
import { Autocomplete } from "@mui/material";
import { getPath } from "../../../core/support/documents/paths";
import { carriedNames, namesOf } from "../choice/pluck";
import { firstMatches } from "../choice/SearchSelect";
import FieldInput, { fieldSize } from "../FieldInput";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import { asText } from "../text/asText";
import { useSuggestions } from "../useSuggestions";
import { useContentTasks } from "./useContentTasks";

/**
 * The handle of a task in the contents that this program names, for its days and the time before. One that is still to be
 * written there is marked.
 */
export default function ContentTasksField(props: FieldWidgetProps) {
  const { field, label, value, change, disabled, document, config, className } = props;
  const ahead = asText(getPath(document, "pre.id"));
  const { data: tasks = [], isComplete } = useContentTasks([
    ...carriedNames(document, namesOf(props)),
    ahead,
  ]);
  // Also guards `onInputChange`: Autocomplete reports a text that was set from outside as well,
  // and that must not be stored as a change.
  const handle = asText(value);
  const opening = useSuggestions();
  // Judged only with a complete list, or a handle would be marked while its task is still loading.
  const isLost = handle !== "" && isComplete && !tasks.some((task) => task.value === handle);
  return (
    <Autocomplete
      freeSolo
      {...opening}
      selectOnFocus
      disableClearable
      size={fieldSize()}
      className={className}
      disabled={disabled}
      options={tasks}
      filterOptions={firstMatches}
      getOptionLabel={(option) => (typeof option === "string" ? option : asText(option.value))}
      value={handle}
      onInputChange={(_, text) => text !== handle && change(field, text)}
      renderOption={({ key, ...option }, task) => (
        <li key={key} {...option}>
          {task.display}
        </li>
      )}
      renderInput={(input) => (
        <FieldInput {...input} label={label} helperText={config?.help} fault={isLost && config?.help} />
      )}
    />
  );
}
