import {
  FormControl,
  FormHelperText,
  InputLabel,
  OutlinedInput,
  type OutlinedInputProps,
} from "@mui/material";
import type { ReactNode } from "react";

type Props = OutlinedInputProps & { id: string; helperText?: ReactNode };

/** A text field for the first screens. The library's own brings lists and menus with it, which nobody needs there yet. */
export default function LoginField({ id, label, helperText, error, disabled, ...input }: Props) {
  const hint = helperText ? `${id}-helper-text` : undefined;
  return (
    <FormControl fullWidth error={error} disabled={disabled}>
      {label && <InputLabel htmlFor={id}>{label}</InputLabel>}
      <OutlinedInput id={id} label={label} aria-describedby={hint} {...input} />
      {helperText && <FormHelperText id={hint}>{helperText}</FormHelperText>}
    </FormControl>
  );
}
