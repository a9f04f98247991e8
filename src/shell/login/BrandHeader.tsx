import { Box, Typography } from "@mui/material";
import { BrandConfig } from "../../core/support/brand/BrandConfig";

type Props = { size: number; welcome?: boolean; hidden?: boolean; name?: string };

/** The edition's mark. It welcomes whoever signs in with its name, in small letters under the mark. */
export default function BrandHeader({ size, welcome, hidden, name }: Props) {
  if (hidden) return null;
  return (
    <Box sx={{ display: "grid", justifyItems: "center", gap: 1.5, mb: welcome ? 4 : 2 }}>
      <img src={BrandConfig.logo("color")} alt="" height={size} />
      {welcome && (
        <Typography variant="subtitle1" component="p" sx={{ letterSpacing: "0.04em" }}>
          {BrandConfig.Brand()}
        </Typography>
      )}
      {name && (
        <Typography component="h1" variant="h1">
          {name}
        </Typography>
      )}
    </Box>
  );
}
