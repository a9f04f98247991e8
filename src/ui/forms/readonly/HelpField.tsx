import { Box, Typography } from "@mui/material";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import { SelectOptions } from "../SelectOptions";

export default function HelpField(props: FieldWidgetProps) {
  return (
    <Box className={SelectOptions.mergedClassName(props)}>
      <Typography variant="caption">{props.label}</Typography>
      <Typography variant="body2" color="textSecondary">
        {props.config?.help}
      </Typography>
    </Box>
  );
}
