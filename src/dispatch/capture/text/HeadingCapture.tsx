import { Typography } from "@mui/material";
import type { CaptureControlProps } from "../CaptureControlProps";

/** The title alone, to set parts of a form apart or to explain them. */
export default function HeadingCapture({ component }: CaptureControlProps) {
  if (!component.title) return null;
  return (
    <Typography variant="h3" sx={{ mt: 1 }}>
      {component.title}
    </Typography>
  );
}
