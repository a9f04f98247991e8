import { Box, Typography } from "@mui/material";
import { BrandConfig } from "../../core/support/BrandConfig";
import LogTable from "./LogTable";

/** Tells whoever looks after the client what runs here, without a sign-in. */
export default function TestScreen() {
  return (
    <Box sx={{ p: 3 }}>
      <Typography component="h1" variant="h1" gutterBottom>
        {BrandConfig.Brand()} {BrandConfig.Version()}
      </Typography>
      <LogTable height="70vh" />
    </Box>
  );
}
