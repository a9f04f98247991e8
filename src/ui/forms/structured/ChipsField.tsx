/*
 * Edits a list of short texts as chips, with free typing and no suggestions. The chips and the
 * text still being typed are separate states; `update` changes the chips on screen and reports the
 * whole list to the form.
 */
import { Autocomplete } from "@mui/material";
import { useState } from "react";
import { isComposing } from "../../keyboard/isComposing";
import { isSaveKey } from "../../keyboard/saveByKey";
import FieldInput, { fieldSize } from "../FieldInput";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import { useFollowedState } from "../useFollowedState";

/** A list of short texts. */
export default function ChipsField(props: FieldWidgetProps) {
  const { field, label, value, config, change, disabled, className } = props;
  // Follows the stored value; anything but a list counts as empty, and items become strings.
  const [chips, setChips] = useFollowedState(value, (stored) =>
    Array.isArray(stored) ? stored.map(String) : [],
  );
  const [typed, setTyped] = useState("");
  // Stands after the hooks, which have to run in the same order on every render.
  if (!label) return null;

  function update(next: string[]) {
    setChips(next);
    change(field, next);
  }

  return (
    <Autocomplete
      multiple
      freeSolo
      size={fieldSize()}
      autoSelect
      disableClearable
      className={className}
      disabled={disabled}
      options={[]}
      // A text can stand in the list twice.
      isOptionEqualToValue={() => false}
      value={chips}
      inputValue={typed}
      onInputChange={(_, text) => setTyped(text)}
      // Whoever saves the form right after typing means the last one too.
      onKeyDown={(event) => {
        // Keys pressed while a word is being composed belong to the keyboard, not to the form.
        if (!typed || !isSaveKey(event) || isComposing(event)) return;
        update([...chips, typed]);
        // Otherwise `autoSelect` would add the same text once more when the field loses the focus.
        setTyped("");
      }}
      onChange={(_, next, reason, details) =>
        update(reason === "removeOption" ? chips.filter((chip) => chip !== details?.option) : next)
      }
      renderInput={(input) => <FieldInput {...input} label={label} helperText={config?.help} />}
    />
  );
}
