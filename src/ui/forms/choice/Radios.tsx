import { FormControl, FormControlLabel, FormLabel, Radio, RadioGroup } from "@mui/material";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import type { ChoiceOption } from "../SelectOptions";
import { asText } from "../text/asText";

/** Radio buttons beside or below each other, named by the field's label. */
export default function Radios(props: FieldWidgetProps & { row?: boolean; choices: ChoiceOption[] }) {
  const { field, label, value, change, disabled, row, choices } = props;
  return (
    <FormControl component="fieldset" disabled={disabled} className={props.className}>
      {/* The question stays readable where it can't be answered. */}
      <FormLabel component="legend" disabled={false} sx={{ typography: "body2" }}>
        {label}
      </FormLabel>
      <RadioGroup row={row} value={asText(value)} onChange={(event) => change(field, event.target.value)}>
        {choices.map((choice, index) => (
          <FormControlLabel
            key={index}
            value={asText(choice.value)}
            label={choice.display}
            control={<Radio color="primary" />}
          />
        ))}
      </RadioGroup>
    </FormControl>
  );
}
