import { Divider, Typography } from "@mui/material";
import type { CaptureControlProps } from "../CaptureControlProps";

export default function LineCapture({ component }: CaptureControlProps) {
  return (
    <>
      <Divider />
      {component.title && (
        <Typography color="textSecondary" sx={{ mt: 1.5 }}>
          {component.title}
        </Typography>
      )}
    </>
  );
}
