import { Box, FormHelperText } from "@mui/material";
import type { ReactNode } from "react";
import { FormattedMessage } from "react-intl";
import FileDropZone from "../../files/FileDropZone";
import UploadSnackbar from "../../files/UploadSnackbar";
import type { useFieldUpload } from "./useFieldUpload";

type UploadZoneProps = ReturnType<typeof useFieldUpload> & {
  label: ReactNode;
  disabled?: boolean;
};

/** Takes a dropped or picked file. */
export default function UploadZone(props: UploadZoneProps) {
  const { label, disabled, progress, isFailed, coordinator } = props;
  const frame = (
    <Box
      component="span"
      data-upload
      aria-busy={progress.open}
      sx={{
        display: "flex",
        alignItems: "center",
        minHeight: 44,
        px: 1.75,
        border: "1px dashed",
        borderColor: isFailed ? "error.main" : "text.disabled",
        borderRadius: 1,
        color: "text.secondary",
      }}
    >
      {!disabled && "+ "}
      {label}
    </Box>
  );
  if (disabled) return frame;
  return (
    <>
      <UploadSnackbar progress={progress} />
      <FileDropZone onDrop={(accepted) => coordinator.onDrop(accepted)} style={{ display: "block" }}>
        {frame}
      </FileDropZone>
      {isFailed && (
        <FormHelperText error role="alert">
          <FormattedMessage
            id="field.upload-failed"
            defaultMessage="The file could not be uploaded. Please try again."
          />
        </FormHelperText>
      )}
    </>
  );
}
