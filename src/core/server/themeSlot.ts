import type { Theme } from "@mui/material";
import { Slot } from "./Slot";

/** How the screens' themes are made from an org's colours, and how a pale one becomes fit for texts and lines. */
export const themeSlot = new Slot<{
  createTheme(primary: string, secondary: string): Theme;
  asText(color: string): string;
}>("themes");
