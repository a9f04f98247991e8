/*
 * Shows the field's label with the help text of its config below it; the value is neither read nor
 * changed.
 */
import { Box, Typography } from "@mui/material";
import type { FieldWidgetProps } from "../FieldWidgetProps";

export default function HelpField(props: FieldWidgetProps) {
  return (
    <Box className={props.className}>
      <Typography variant="caption">{props.label}</Typography>
      <Typography variant="body2" color="textSecondary">
        {props.config?.help}
      </Typography>
    </Box>
  );
}
