/*
 * Renders a modal list of the files in `pending`, one row per file, with a spinner below while
 * more is being read. It keeps no state: the parent owns `pending`, and either button only calls
 * back, so the dialog stays until the parent changes its props. Upload can't be pressed while
 * `isReading` is true.
 */
import { Button, Dialog, DialogActions, DialogContent } from "@mui/material";
import { FormattedMessage, useIntl } from "react-intl";
import type { PendingFiles } from "../../core/files/UploadCoordinator";
import { useAppContext } from "../../core/server/useSession";
import LoadingSpinner from "../loading/LoadingSpinner";
import UploadFileRow from "./UploadFileRow";

type UploadApprovalDialogProps = {
  open: boolean;
  pending?: PendingFiles;
  onUpload: () => void;
  /**
   * Also runs for Escape and for a click beside the dialog, through `onClose`.
   */
  onCancel: () => void;
};

/** Shows picked files before anything leaves the device. */
export default function UploadApprovalDialog({
  open,
  pending,
  onUpload,
  onCancel,
}: UploadApprovalDialogProps) {
  const { formatMessage } = useIntl();
  const { actionColor } = useAppContext();
  // No files and nothing being read means there is nothing to approve. With no files but
  // `isReading` true the dialog does open, showing a spinner and a disabled Upload.
  if (!open || !pending || (pending.files.length === 0 && !pending.isReading)) return null;
  return (
    <Dialog
      open
      fullWidth
      maxWidth="md"
      onClose={onCancel}
      aria-label={formatMessage({ id: "attachment.upload-files", defaultMessage: "Upload" })}
    >
      <DialogContent sx={{ minHeight: 120, py: 1 }}>
        <ul style={{ margin: 0, padding: 0, listStyle: "none" }}>
          {pending.files.map((file, index) => (
            // A later pick replaces the files while the dialog stays open.
            <UploadFileRow key={`${file.name} ${file.size} ${index}`} file={file} />
          ))}
        </ul>
        {pending.isReading && <LoadingSpinner sending circle />}
      </DialogContent>
      <DialogActions>
        <Button variant="outlined" color="inherit" onClick={onCancel}>
          <FormattedMessage id="button.cancel" defaultMessage="Cancel" />
        </Button>
        <Button
          // It takes the focus once it can be pressed.
          key={String(pending.isReading)}
          variant="outlined"
          color={actionColor === "primary" ? "primary" : "secondary"}
          disabled={pending.isReading}
          onClick={onUpload}
          autoFocus
        >
          <FormattedMessage id="attachment.upload-files" defaultMessage="Upload" />
        </Button>
      </DialogActions>
    </Dialog>
  );
}
