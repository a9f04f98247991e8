import { ToggleButton } from "@mui/material";
import { classNames } from "../../layout/classNames";
import "./dayMask.css";
import { weekdays } from "./weekdays";

type DayMaskFieldProps = {
  field: string;
  label: string;
  value?: number | null;
  change: (field: string, mask: number) => void;
  disabled?: boolean;
  className?: string;
};

/** Any of the seven weekdays. */
export default function DayMaskField(props: DayMaskFieldProps) {
  const { field, label, value, change, disabled, className } = props;
  const mask = value ?? 0;
  return (
    <fieldset disabled={disabled} className={classNames("day-mask", className)}>
      <legend>{label}</legend>
      {weekdays().map(({ bit, name }) => (
        <ToggleButton
          key={bit}
          value={bit}
          disabled={disabled}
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
