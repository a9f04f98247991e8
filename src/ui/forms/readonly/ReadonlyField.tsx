/*
 * Shows a label above its value as text: dates are formatted, secrets are covered until asked for,
 * and an empty text becomes dashes.
 */
import { Box, Typography } from "@mui/material";
import { FieldKind } from "../FieldKind";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import { asText } from "../text/asText";
import { dateText } from "../text/dateText";
import SecretText from "./SecretText";

/** A value to read, not to change. */
export default function ReadonlyField(props: FieldWidgetProps) {
  const { label, value, display, config, document } = props;
  // A date field without a value skips `dateText` and goes through `asText` like the others, to
  // end as "---".
  const isDate = display === FieldKind.DATE_READONLY && Boolean(value);
  const text = isDate ? dateText(value, config, document) : asText(value);
  return (
    <Box className={props.className}>
      <Typography variant="caption" color="textSecondary" component="div">
        {label}
      </Typography>
      <Typography sx={{ overflowWrap: "anywhere" }}>
        {text && config?.isSecret ? <SecretText>{text}</SecretText> : text || "---"}
      </Typography>
    </Box>
  );
}
