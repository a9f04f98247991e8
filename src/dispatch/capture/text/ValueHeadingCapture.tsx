import { Typography } from "@mui/material";
import { DisplayTransform } from "../../../expressions/templates/DisplayTransform";
import { asText } from "../../../ui/forms/text/asText";
import type { CaptureControlProps } from "../CaptureControlProps";

export default function ValueHeadingCapture({ value }: CaptureControlProps) {
  const text = asText(DisplayTransform.transformDisplay(value, "capitalize"));
  return text ? <Typography variant="h2">{text}</Typography> : null;
}
