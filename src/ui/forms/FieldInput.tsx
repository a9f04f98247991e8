import { TextField, type TextFieldProps } from "@mui/material";
import { Platform } from "../../core/support/Platform";

/** The box of every text field and select: dense with a mouse, tall enough for a thumb. */
export default function FieldInput(props: TextFieldProps) {
  return <TextField fullWidth size={Platform.isWeb ? "small" : "medium"} {...props} />;
}
