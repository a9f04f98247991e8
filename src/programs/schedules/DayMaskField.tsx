import { ToggleButton, ToggleButtonGroup } from "@mui/material";
import { dayMask } from "../../core/support/minutesOfDay";

type DayMaskFieldProps = {
  field: string;
  label: string;
  value?: number | null;
  change: (field: string, mask: number) => void;
};

const everyDay = dayMask(127);

/** Any of the seven weekdays. */
export default function DayMaskField({ field, label, value, change }: DayMaskFieldProps) {
  return (
    <fieldset className="day-mask">
      <legend>{label}</legend>
      <ToggleButtonGroup
        size="small"
        value={dayMask(value)}
        onChange={(_, chosen: string[]) =>
          change(
            field,
            everyDay.reduce((mask, day, bit) => mask | (chosen.includes(day) ? 1 << bit : 0), 0),
          )
        }
      >
        {everyDay.map((day) => (
          <ToggleButton key={day} value={day}>
            {day}
          </ToggleButton>
        ))}
      </ToggleButtonGroup>
    </fieldset>
  );
}
