import { Box, FormHelperText } from "@mui/material";
import type { ReactNode } from "react";
import { FormattedMessage } from "react-intl";
import FileDropZone from "../../files/FileDropZone";
import UploadSnackbar from "../../files/UploadSnackbar";
import AttachedFileRow from "./AttachedFileRow";
import type { useFieldUpload } from "./useFieldUpload";

type UploadZoneProps = Partial<ReturnType<typeof useFieldUpload>> & {
  label: ReactNode;
  disabled?: boolean;
  onDrop: (files: File[]) => void;
};

/** Takes a dropped or picked file, which can be taken off again while it is uploaded. */
export default function UploadZone(props: UploadZoneProps) {
  const { label, disabled, progress, isFailed, fileName, onDrop, cancel } = props;
  if (progress && fileName && cancel) {
    return (
      <div data-upload aria-busy>
        <UploadSnackbar progress={progress} />
        <AttachedFileRow name={fileName} isImage={false} withPicture={false} onRemove={cancel} />
      </div>
    );
  }
  const frame = (
    <Box
      component="span"
      className="upload-zone"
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
      <FileDropZone onDrop={onDrop} style={{ display: "block" }}>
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
