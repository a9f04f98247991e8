import { Button } from "@mui/material";
import type { ReactNode } from "react";
import type { UploadCoordinator } from "../../../core/files/UploadCoordinator";
import FileDropZone from "../../components/FileDropZone";
import UploadSnackbar, { type UploadProgress } from "../../components/UploadSnackbar";

export type UploadZoneProps = { label: ReactNode; progress: UploadProgress; coordinator: UploadCoordinator };

/** Takes a dropped or picked file. */
export default function UploadZone({ label, progress, coordinator }: UploadZoneProps) {
  return (
    <>
      <UploadSnackbar progress={progress} />
      <FileDropZone onDrop={(...drop) => coordinator.onDrop(...drop)} style={{ display: "block" }}>
        <Button
          component="span"
          fullWidth
          variant="outlined"
          color="inherit"
          sx={{ borderStyle: "dashed", justifyContent: "flex-start", minHeight: 44 }}
        >
          + {label}
        </Button>
      </FileDropZone>
    </>
  );
}
