import { TextField, type TextFieldProps } from "@mui/material";
import type { AriaAttributes, ReactNode } from "react";
import { Platform } from "../../core/support/platform/Platform";

/** Dense with a mouse, tall enough for a thumb. */
export const fieldSize = (): "small" | "medium" => (Platform.isWeb ? "small" : "medium");

type Props = TextFieldProps & {
  /** What is wrong with a value that can be saved nevertheless. One that can't be is an `error`. */
  fault?: ReactNode;
};

/** The box of every text field and select. */
export default function FieldInput({ fault, ...props }: Props) {
  const marked = fault && {
    helperText: fault,
    slotProps: { ...props.slotProps, formHelperText: { error: true } },
  };
  // The list of a field to search lies at the end of the page: a phone's screen reader would come to it behind all that
  // follows here.
  const input = props.slotProps?.htmlInput as AriaAttributes | undefined;
  return (
    <TextField fullWidth size={fieldSize()} aria-owns={input?.["aria-controls"]} {...props} {...marked} />
  );
}
