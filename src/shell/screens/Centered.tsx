import { Box } from "@mui/material";
import type { ReactNode } from "react";

/** A short screen in the middle of the page. */
export default function Centered({ children }: { children: ReactNode }) {
  return (
    <Box sx={{ width: "100%", maxWidth: 560, mx: "auto", px: 3, py: { xs: 6, md: 10 }, textAlign: "center" }}>
      {children}
    </Box>
  );
}
