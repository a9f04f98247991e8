import type { InputBaseComponentProps } from "@mui/material";
import { useId } from "react";
import FieldInput from "../../ui/forms/FieldInput";

type ClickFieldProps = { label: string; value?: string | null; onClick: () => void; className?: string };

/** Looks like a text field, and opens something in which its value is chosen. */
export default function ClickField({ label, value, onClick, className }: ClickFieldProps) {
  const id = useId();
  return (
    <FieldInput
      id={id}
      label={label}
      value={value ?? ""}
      className={className}
      slotProps={{
        input: { inputComponent: ValueButton, onClick },
        htmlInput: { labelledBy: `${id}-label` },
        inputLabel: { shrink: Boolean(value) },
      }}
    />
  );
}

function ValueButton({ id, labelledBy, className, value, onFocus, onBlur, ref }: InputBaseComponentProps) {
  // The frame of the field only wants to know whether it has the focus.
  const focus = { onFocus, onBlur } as object;
  return (
    <button
      type="button"
      id={id}
      ref={ref}
      aria-haspopup="dialog"
      aria-labelledby={`${labelledBy} ${id}`}
      className={`${className} click-field`}
      {...focus}
    >
      {value || "\u00a0"}
    </button>
  );
}
