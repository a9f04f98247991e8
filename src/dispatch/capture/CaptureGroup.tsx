import { Box } from "@mui/material";
import type { ReactNode } from "react";

type CaptureGroupProps = {
  title?: string;
  /** Locks every input and button in it, for controls that can't be told to. */
  disabled?: boolean;
  children: ReactNode;
};

/** Several inputs that make one value, under its title. */
export default function CaptureGroup({ title, disabled, children }: CaptureGroupProps) {
  return (
    <Box
      component="fieldset"
      disabled={disabled}
      sx={{ m: 0, p: 0, border: 0, minWidth: 0, "&:disabled": { opacity: 0.5 } }}
    >
      {title && (
        <Box component="legend" sx={{ p: 0, mb: 1, typography: "caption", color: "text.secondary" }}>
          {title}
        </Box>
      )}
      {children}
    </Box>
  );
}
