import { Autocomplete } from "@mui/material";
import { LayoutService } from "../../../core/entities/LayoutService";
import { getPath } from "../../../core/support/paths";
import { Util } from "../../../core/support/Util";
import { useLatest } from "../../../core/support/useLatest";
import { carriedNames, namesOf } from "../choice/pluck";
import { firstMatches } from "../choice/SearchSelect";
import FieldInput, { fieldSize } from "../FieldInput";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import type { ChoiceOption } from "../SelectOptions";
import { asText } from "../text/asText";

/** The handle of a task in the contents that this document names. One that is still to be written there is marked. */
export default function ContentTasksField(props: FieldWidgetProps) {
  const { field, label, value, change, disabled, document, config, className } = props;
  const contents = [...new Set(carriedNames(document, namesOf(props)))].join();
  const { data: tasks } = useLatest(() => tasksOf(contents), [contents], { keep: true });
  const handle = asText(value);
  const isLost = handle !== "" && tasks !== undefined && !tasks.some((task) => task.value === handle);
  return (
    <Autocomplete
      freeSolo
      openOnFocus
      disableClearable
      size={fieldSize()}
      className={className}
      disabled={disabled}
      options={tasks ?? []}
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
        <FieldInput
          {...input}
          label={label}
          helperText={config?.help}
          // What stands there is stored all the same.
          slotProps={{ ...input.slotProps, formHelperText: { error: isLost } }}
        />
      )}
    />
  );
}

async function tasksOf(contents: string): Promise<ChoiceOption[]> {
  if (!contents) return [];
  const { data } = await LayoutService.Instance.loadLayoutsFull(`given [${contents}]`);
  const tasks = new Map<string, string>();
  for (const layout of data?.layouts ?? []) {
    for (const task of Object.values(getPath(Util.safeParse(layout?.document), "tasks") ?? {})) {
      const handle = asText(getPath(task, "handle"));
      if (handle) tasks.set(handle, asText(getPath(task, "title")));
    }
  }
  return Array.from(tasks, ([value, title]) => ({ value, display: title ? `${value} – ${title}` : value }));
}
