import { Box } from "@mui/material";
import { BrandConfig } from "../../core/support/brand/BrandConfig";

/** The colours of the edition's mark, as a faint light around the sign-in where there is room. */
export default function BrandGlow() {
  return (
    <Box
      aria-hidden
      sx={{
        display: { xs: "none", sm: "block" },
        position: "fixed",
        inset: 0,
        zIndex: -1,
        opacity: 0.14,
        filter: "blur(100px) saturate(2)",
        background: `url("${BrandConfig.logo("color")}") center / max(110vh, 75vw) no-repeat`,
      }}
    />
  );
}
