import { TextField, type TextFieldProps } from "@mui/material";
import { Platform } from "../../core/support/Platform";

/** Dense with a mouse, tall enough for a thumb. */
export const fieldSize = (): "small" | "medium" => (Platform.isWeb ? "small" : "medium");

/** The box of every text field and select. */
export default function FieldInput(props: TextFieldProps) {
  return <TextField fullWidth size={fieldSize()} {...props} />;
}
