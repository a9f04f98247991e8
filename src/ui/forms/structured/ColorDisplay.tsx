/*
 * Shows a colour as a round dot followed by the stored text, which may be a name that
 * `IconColorTable` turns into a hex code.
 */
import { Box } from "@mui/material";
import { IconColorTable } from "../../icons/IconColorTable";
import type { FieldValueDisplayProps } from "../FieldKindRecord";
import { asText } from "../text/asText";

export default function ColorDisplay({ value }: FieldValueDisplayProps) {
  // `forcedColorAdjust` keeps the dot's own colour where the system imposes a high-contrast
  // palette.
  return (
    <Box component="span" sx={{ display: "inline-flex", alignItems: "center", gap: 1 }}>
      <Box
        component="span"
        sx={{ width: 18, height: 18, borderRadius: "50%", border: "1px solid #999" }}
        style={{ backgroundColor: IconColorTable.colorHex(asText(value)), forcedColorAdjust: "none" }}
      />
      {asText(value)}
    </Box>
  );
}
