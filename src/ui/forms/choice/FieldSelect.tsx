import { MenuItem } from "@mui/material";
import type { ReactNode } from "react";
import FieldInput from "../FieldInput";
import type { ChoiceOption } from "../SelectOptions";

type FieldSelectProps = {
  id: string;
  label?: ReactNode;
  value: unknown;
  options: readonly ChoiceOption[];
  onChange: (value: unknown) => void;
  disabled?: boolean;
  className?: string;
};

/** A labelled select of one value. A choice without a value is one that can be chosen too. */
export default function FieldSelect(props: FieldSelectProps) {
  const { id, label, value, options, onChange, disabled, className } = props;
  const selected = options.findIndex((option) => isSame(option.value, value));
  return (
    <FieldInput
      select
      id={id}
      label={label}
      value={selected < 0 ? "" : String(selected)}
      disabled={disabled}
      className={className}
      onChange={(event) => onChange(options[Number(event.target.value)]?.value)}
      slotProps={{ select: { MenuProps: { slotProps: { paper: { sx: { maxHeight: 400 } } } } } }}
    >
      {options.map((option, index) => (
        <MenuItem key={index} value={String(index)}>
          {option.display}
        </MenuItem>
      ))}
    </FieldInput>
  );
}

/** Values come back from stored documents as numbers or as texts. */
export function isSame(a: unknown, b: unknown): boolean {
  return a === b || (a != null && b != null && String(a) === String(b));
}
