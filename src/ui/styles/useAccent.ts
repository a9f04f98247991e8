import { alpha, useTheme } from "@mui/material";
import type { CSSProperties } from "react";

/** The org's first colour as CSS variables, for what is selected. */
export function useAccent(): CSSProperties {
  const { primary } = useTheme().palette;
  return {
    "--accent": primary.main,
    "--accent-tint": alpha(primary.main, 0.1),
    "--on-accent": primary.contrastText,
  } as CSSProperties;
}
