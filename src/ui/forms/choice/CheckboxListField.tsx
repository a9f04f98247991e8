import { Checkbox, FormControl, FormControlLabel, FormGroup, FormLabel } from "@mui/material";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import { asText } from "../text/asText";
import { useFollowedState } from "../useFollowedState";
import { useChoices } from "./useChoices";

/** Any number of choices; the list keeps the order in which they were checked. */
export default function CheckboxListField(props: FieldWidgetProps) {
  const { field, label, value, change, disabled } = props;
  const choices = useChoices(props);
  const [checked, setChecked] = useFollowedState(value, (stored) =>
    Array.isArray(stored) ? stored.map(asText) : [],
  );

  function toggle(choice: string, isChecked: boolean) {
    const others = checked.filter((other) => other !== choice);
    const next = isChecked ? [...others, choice] : others;
    setChecked(next);
    change(field, next);
  }

  return (
    <FormControl component="fieldset" disabled={disabled} className={props.className}>
      <FormLabel component="legend" disabled={false} sx={{ typography: "body2" }}>
        {label}
      </FormLabel>
      <FormGroup>
        {choices.map((choice, index) => {
          const text = asText(choice.value);
          return (
            <FormControlLabel
              key={index}
              label={choice.display}
              control={
                <Checkbox
                  checked={checked.includes(text)}
                  onChange={(_, isChecked) => toggle(text, isChecked)}
                />
              }
            />
          );
        })}
      </FormGroup>
    </FormControl>
  );
}
