/*
 * Shows the label and the chosen value of a popup field as plain text, without a way to change it.
 */
import { Box, Typography } from "@mui/material";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import { SelectOptions } from "../SelectOptions";
import { asText } from "../text/asText";

export default function PopupField(props: FieldWidgetProps) {
  // Any falsy value, 0 and an empty text included, gives way to the default.
  const shown = asText(props.value || SelectOptions.getDefaultValue(props));
  return (
    <Box className={props.className}>
      <Typography variant="caption" color="textSecondary">
        {props.label}
      </Typography>
      <Typography sx={{ minHeight: 32, py: 0.5, borderBottom: 1, borderColor: "divider" }}>
        {shown}
      </Typography>
    </Box>
  );
}
