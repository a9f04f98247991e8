import { Checkbox, FormControl, FormControlLabel, FormLabel, Radio, RadioGroup, Switch } from "@mui/material";
import { useId } from "react";
import { useIntl } from "react-intl";
import { useAppContext } from "../../../core/server/useSession";
import { isMissing } from "../../../core/support/documents/isMissing";
import type { CaptureControlProps } from "../CaptureControlProps";
import { titleOf } from "../CaptureProperty";

/** Yes or no, as a switch, a checkbox or two buttons. */
export default function BooleanCapture(props: CaptureControlProps) {
  const { component, value, onChange, disabled } = props;
  const { actionColor } = useAppContext();
  const { input = "toggle" } = component.$capture ?? {};
  if (input === "radio") return <YesNo {...props} />;
  const Box = input === "toggle" ? Switch : Checkbox;
  return (
    <FormControlLabel
      label={titleOf(component)}
      disabled={disabled}
      control={
        <Box
          color={actionColor === "secondary" ? "secondary" : "primary"}
          checked={isYes(value)}
          onChange={(event) => onChange(event.target.checked)}
        />
      }
    />
  );
}

function YesNo({ component, value, onChange, disabled }: CaptureControlProps) {
  const { formatMessage } = useIntl();
  const legend = useId();
  return (
    <FormControl disabled={disabled} fullWidth sx={{ flexDirection: "row", alignItems: "center", gap: 2 }}>
      <FormLabel id={legend} sx={{ flex: 1, color: "text.primary" }}>
        {titleOf(component)}
      </FormLabel>
      <RadioGroup
        row
        aria-labelledby={legend}
        value={isMissing(value) ? "" : String(isYes(value))}
        onChange={(event) => onChange(event.target.value)}
        sx={{ width: 180, flex: "none", flexWrap: "nowrap" }}
      >
        <FormControlLabel
          value="true"
          control={<Radio />}
          label={formatMessage({ id: "button.yes", defaultMessage: "Yes" })}
        />
        <FormControlLabel
          value="false"
          control={<Radio />}
          label={formatMessage({ id: "button.no", defaultMessage: "No" })}
        />
      </RadioGroup>
    </FormControl>
  );
}

/** The two buttons store their answer as text. */
function isYes(value: unknown): boolean {
  return typeof value === "string" ? value === "true" : Boolean(value);
}
