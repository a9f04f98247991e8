/*
 * Asks a question with a button to cancel and one to go on. It keeps no state: the parent sets
 * `open` and has to close it after either answer.
 */
import { Button, Dialog, DialogActions, DialogContent, DialogContentText } from "@mui/material";
import { type ReactNode, useId } from "react";
import { FormattedMessage } from "react-intl";

type ConfirmDialogProps = {
  open: boolean;
  children: ReactNode;
  /** Names what is confirmed; deleting where nothing is said. */
  action?: ReactNode;
  /**
   * Called by the coloured button alone.
   */
  onConfirm: () => void;
  /**
   * Also called on Escape or a press beside the dialog, so leaving it in any way but the button
   * counts as a no.
   */
  onCancel: () => void;
};

/** Asks before something that can't be taken back. */
export default function ConfirmDialog({ open, children, action, onConfirm, onCancel }: ConfirmDialogProps) {
  // Ties the question to the dialog, so that a screen reader reads it out on opening. The focus
  // starts on "Cancel": a hasty Enter confirms nothing.
  const id = useId();
  return (
    <Dialog open={open} onClose={onCancel} aria-describedby={id} role="alertdialog">
      <DialogContent>
        <DialogContentText id={id} color="textPrimary">
          {children}
        </DialogContentText>
      </DialogContent>
      <DialogActions>
        <Button color="inherit" autoFocus onClick={onCancel}>
          <FormattedMessage id="button.cancel" defaultMessage="Cancel" />
        </Button>
        <Button color="error" onClick={onConfirm}>
          {action ?? <FormattedMessage id="dispatch.edit.delete" defaultMessage="Delete" />}
        </Button>
      </DialogActions>
    </Dialog>
  );
}
