import type { Theme } from "@mui/material";
import { Slot } from "./Slot";

/** How the screens' themes are made from an org's colours. */
export const themeSlot = new Slot<{ createTheme(primary: string, secondary: string): Theme }>("themes");
