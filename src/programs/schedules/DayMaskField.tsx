import { ToggleButton } from "@mui/material";
import { weekdays } from "./weekdays";

type DayMaskFieldProps = {
  field: string;
  label: string;
  value?: number | null;
  change: (field: string, mask: number) => void;
};

/** Any of the seven weekdays. */
export default function DayMaskField({ field, label, value, change }: DayMaskFieldProps) {
  const mask = value ?? 0;
  return (
    <fieldset className="day-mask">
      <legend>{label}</legend>
      {weekdays().map(({ bit, name }) => (
        <ToggleButton
          key={bit}
          value={bit}
          color="primary"
          selected={(mask & bit) !== 0}
          onChange={() => change(field, mask ^ bit)}
        >
          {name}
        </ToggleButton>
      ))}
    </fieldset>
  );
}
