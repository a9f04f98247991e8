/*
 * Shows a modal spinner under its owner's control: Escape or a press beside it only calls close,
 * so the dialog stays up until the owner sets open to false, and without close it can't be
 * dismissed.
 */
import { Dialog } from "@mui/material";
import { FormattedMessage } from "react-intl";
import LoadingSpinner from "../loading/LoadingSpinner";

type BusyDialogProps = { open?: boolean; close?: () => void };

/** Covers the screen while something is being prepared. */
export default function BusyDialog({ open = false, close }: BusyDialogProps) {
  return (
    <Dialog
      open={open}
      onClose={() => close?.()}
      aria-labelledby="alert-dialog-title"
      aria-describedby="alert-dialog-description"
    >
      <span id="alert-dialog-title" className="visually-hidden">
        <FormattedMessage id="busy.title" defaultMessage="One moment" />
      </span>
      <div id="alert-dialog-description" style={{ padding: 8 }}>
        <LoadingSpinner sending circle />
      </div>
    </Dialog>
  );
}
