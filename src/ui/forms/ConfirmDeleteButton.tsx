import { Button, IconButton, ListItem, ListItemButton, ListItemIcon, ListItemText } from "@mui/material";
import { type MouseEvent, useState } from "react";
import { FormattedMessage, useIntl } from "react-intl";
import FaIcon from "../components/FaIcon";

export type ConfirmDeleteButtonProps = {
  /** "button" for an icon; otherwise an entry of a list. */
  variant?: string;
  onDelete: () => void;
  className?: string;
  border?: boolean;
  deleteId?: string;
};

/** Deletes only after a second tap. */
export default function ConfirmDeleteButton(props: ConfirmDeleteButtonProps) {
  const { variant, onDelete, className, border, deleteId = "dispatch.edit.delete" } = props;
  const [step, setStep] = useState<"idle" | "confirming" | "cancelled">("idle");
  const intl = useIntl();
  const isConfirming = step === "confirming";
  // The control that had the focus is gone after each step, so its successor takes it.
  const idleFocus = step === "cancelled";
  const confirm = () => setStep("confirming");
  const cancel = () => setStep("cancelled");
  // The confirmation appears under the pointer: the second half of a double click confirms nothing.
  const remove = (event: MouseEvent) => event.detail !== 2 && onDelete();
  const cancelText = intl.formatMessage({ id: "button.cancel", defaultMessage: "Cancel" });
  const confirmText = intl.formatMessage({ id: "confirm-remove", defaultMessage: "Confirm remove" });
  const deleteText = intl.formatMessage({ id: deleteId, defaultMessage: "Delete" });

  if (variant === "button") {
    const size = { width: 48, height: 48, fontSize: 18 };
    return isConfirming ? (
      <span className={className}>
        <IconButton aria-label={confirmText} color="error" sx={size} onClick={remove}>
          <FaIcon icon="trash" />
        </IconButton>
        <IconButton aria-label={cancelText} autoFocus sx={size} onClick={cancel}>
          <FaIcon icon="times" />
        </IconButton>
      </span>
    ) : (
      <IconButton
        className={className}
        aria-label={deleteText}
        autoFocus={idleFocus}
        sx={{ ...size, color: "text.secondary" }}
        onClick={confirm}
      >
        <FaIcon icon="trash" />
      </IconButton>
    );
  }

  const edge = border === false ? {} : { borderTop: 1, borderColor: "divider" };
  return isConfirming ? (
    <ListItem component="div" className={className} sx={{ gap: 1, ...edge }}>
      <Button variant="outlined" color="error" onClick={remove}>
        {confirmText}
      </Button>
      <Button variant="outlined" color="inherit" autoFocus onClick={cancel}>
        <FormattedMessage id="button.cancel" defaultMessage="Cancel" />
      </Button>
    </ListItem>
  ) : (
    <ListItemButton
      className={className}
      autoFocus={idleFocus}
      sx={{ color: "text.secondary", ...edge }}
      onClick={confirm}
    >
      <ListItemIcon sx={{ minWidth: 36, color: "inherit" }}>
        <FaIcon icon="trash" />
      </ListItemIcon>
      <ListItemText primary={deleteText} />
    </ListItemButton>
  );
}
