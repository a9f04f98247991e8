/*
 * Shows weekdays as toggle buttons over a bit mask and reports the whole new mask, under the given
 * field name, after each click.
 */
import { ToggleButton } from "@mui/material";
import { classNames } from "../../ui/components/classNames";
import { weekdays } from "./weekdays";

type DayMaskFieldProps = {
  field: string;
  label: string;
  value?: number | null;
  change: (field: string, mask: number) => void;
  className?: string;
};

/** Any of the seven weekdays. */
export default function DayMaskField({ field, label, value, change, className }: DayMaskFieldProps) {
  // No value counts as no day. XOR flips just the clicked bit: mask 5 with bit 4 gives 1, and with
  // bit 2 gives 7.
  const mask = value ?? 0;
  return (
    <fieldset className={classNames("day-mask", className)}>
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
