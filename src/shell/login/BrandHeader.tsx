import { Box, Typography } from "@mui/material";
import { BrandConfig } from "../../core/support/BrandConfig";

type Props = { size: number; welcome?: boolean; hidden?: boolean; name?: string };

/** The edition's mark, with its name where asked. */
export default function BrandHeader({ size, welcome, hidden, name }: Props) {
  if (hidden) return null;
  return (
    <Box sx={{ display: "grid", justifyItems: "center", gap: 1.5, mb: welcome ? 4 : 2 }}>
      <img src={BrandConfig.logo("color")} alt={name ? "" : BrandConfig.Brand()} height={size} />
      {name && (
        <Typography component="h1" variant="h1">
          {name}
        </Typography>
      )}
    </Box>
  );
}
