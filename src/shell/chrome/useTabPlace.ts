import { useMediaQuery } from "@mui/material";
import { LayoutMetrics } from "../../core/support/platform/LayoutMetrics";
import { Platform } from "../../core/support/platform/Platform";

/** Where the org's tabs are: in the top bar where there is room, under it, or on iOS within reach of the thumb. */
export function useTabPlace(): "inline" | "top" | "bottom" {
  const isNarrow = useMediaQuery(LayoutMetrics.narrowWindow, { noSsr: true });
  if (Platform.isWeb && !isNarrow) return "inline";
  return Platform.toolbarOnBottom ? "bottom" : "top";
}
