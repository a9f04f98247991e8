import { Box, Typography } from "@mui/material";
import { lazy, Suspense } from "react";
import { BrandConfig } from "../../core/support/brand/BrandConfig";
import LogTable from "./LogTable";

const CaptureGallery = lazy(() => import("../../dispatch/CaptureGallery"));
const CellGallery = lazy(() => import("../../pages/gallery/CellGallery"));
const ComponentGallery = lazy(() => import("../../ui/gallery/ComponentGallery"));
const TrackerTrial = lazy(() => import("../../dispatch/TrackerTrial"));

/** Tells whoever looks after the client what runs here, without a sign-in, and shows every component. */
export default function TestScreen() {
  return (
    <Box sx={{ p: 3 }}>
      <Typography component="h1" variant="h1" gutterBottom>
        {BrandConfig.Brand()} {BrandConfig.Version()}
      </Typography>
      <LogTable height="30vh" />
      <Suspense>
        <TrackerTrial />
        <ComponentGallery />
        <CaptureGallery />
        <CellGallery />
      </Suspense>
    </Box>
  );
}
