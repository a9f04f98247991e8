import { Box, FormControlLabel, Switch } from "@mui/material";
import { FormattedMessage } from "react-intl";
import type { FieldWidgetProps } from "../FieldWidgetProps";

/** Whether an entity of the org is in use. */
export default function StatusSwitch({ field, value, change, disabled, className }: FieldWidgetProps) {
  return (
    <Box className={className}>
      <FormControlLabel
        label={<FormattedMessage id="admin.module.status" defaultMessage="Status" />}
        disabled={disabled}
        control={
          <Switch
            color="success"
            checked={value === "active"}
            onChange={(_, isActive) => change(field, isActive ? "active" : "retired")}
          />
        }
      />
    </Box>
  );
}
