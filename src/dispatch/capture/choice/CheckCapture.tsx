import { Checkbox, FormControlLabel } from "@mui/material";
import type { CaptureControlProps } from "../CaptureControlProps";
import { titleOf } from "../CaptureProperty";

export default function CheckCapture({ component, value, onChange, disabled }: CaptureControlProps) {
  return (
    <FormControlLabel
      label={titleOf(component)}
      disabled={disabled}
      control={<Checkbox checked={Boolean(value)} onChange={(event) => onChange(event.target.checked)} />}
    />
  );
}
