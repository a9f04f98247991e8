import { Typography } from "@mui/material";
import type { ReactNode } from "react";

export default function SearchSectionHeader({ children }: { children: ReactNode }) {
  return (
    <Typography component="h2" variant="body2" sx={{ fontWeight: 700, px: 2, pt: 2, pb: 1 }}>
      {children}
    </Typography>
  );
}
