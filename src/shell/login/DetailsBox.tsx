import { Box } from "@mui/material";
import type { ReactNode } from "react";

/** Shows back what the person has entered. */
export default function DetailsBox({ children }: { children: ReactNode }) {
  return (
    <Box sx={{ border: 1, borderColor: "divider", borderRadius: 1, bgcolor: "background.default", p: 2 }}>
      {children}
    </Box>
  );
}
