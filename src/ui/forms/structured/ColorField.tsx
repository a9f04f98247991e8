/*
 * Puts a caption over one of two colour pickers and stores what is chosen. Without a value the
 * picker starts from a light grey, which isn't stored by showing it.
 */
import { Box } from "@mui/material";
import { useId } from "react";
import FieldCaption from "../FieldCaption";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import ColorPalette from "./ColorPalette";
import ColorSliderPicker from "./ColorSliderPicker";

export default function ColorField(props: FieldWidgetProps) {
  const { field, label, value, opts, change, disabled, className } = props;
  // The pickers take no `disabled`, so the box around them is made inert instead.
  const Picker = opts === "slider" ? ColorSliderPicker : ColorPalette;
  const labelId = useId();
  return (
    <Box role="group" aria-labelledby={labelId} className={className}>
      <FieldCaption id={labelId}>{label}</FieldCaption>
      <Box inert={disabled} sx={{ opacity: disabled ? 0.5 : undefined }}>
        <Picker color={(value as string) || "#ddd"} onChoose={(color) => change(field, color)} />
      </Box>
    </Box>
  );
}
