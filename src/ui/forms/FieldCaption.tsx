import { Typography } from "@mui/material";
import type { ReactNode } from "react";

/** The label above a widget that has no box of its own to carry one. */
export default function FieldCaption({ id, children }: { id?: string; children: ReactNode }) {
  return (
    <Typography id={id} variant="caption" color="textSecondary" component="div" sx={{ mb: 1 }}>
      {children}
    </Typography>
  );
}
