import { ToggleButton, ToggleButtonGroup } from "@mui/material";
import { useIntl } from "react-intl";
import { firstText } from "../../focus/firstText";
import { isWriting } from "../../keyboard/isWriting";
import { DisplayUnit, storeDisplayUnit } from "../DisplayUnit";

type UnitSwitchProps = {
  unit: DisplayUnit;
  metric: string;
  imperial: string;
  onSwitch: (unit: DisplayUnit) => void;
};

/** Metric or imperial; the choice holds for every weight and length on this device. */
export default function UnitSwitch({ unit, metric, imperial, onSwitch }: UnitSwitchProps) {
  const intl = useIntl();
  return (
    <ToggleButtonGroup
      exclusive
      size="small"
      value={unit}
      aria-label={intl.formatMessage({ id: "field.unit", defaultMessage: "Unit" })}
      sx={{ width: 90, flex: "none", alignSelf: "stretch", "& > button": { flex: 1 } }}
      onChange={(_, chosen: DisplayUnit | null) => {
        if (!chosen) return;
        storeDisplayUnit(chosen);
        onSwitch(chosen);
      }}
      // Tab leads from one amount to the unit before the next, and people type on.
      onKeyDown={(event) => {
        if (isWriting(event)) firstText(event.currentTarget.parentElement)?.focus();
      }}
    >
      <ToggleButton value={DisplayUnit.Metric} disabled={unit === DisplayUnit.Metric}>
        {metric}
      </ToggleButton>
      <ToggleButton value={DisplayUnit.Imperial} disabled={unit === DisplayUnit.Imperial}>
        {imperial}
      </ToggleButton>
    </ToggleButtonGroup>
  );
}
