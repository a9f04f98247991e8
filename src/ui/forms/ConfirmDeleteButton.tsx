/*
 * Shows either a delete button or, after its press, a pair to confirm or cancel, as an icon or as
 * an entry of a list. `useSecondPress` holds which of the two is shown and gets `onDelete`, so no
 * button here calls it directly. `ask` leads to the pair, and `confirm` and `cancel` answer it.
 */
import { Button, IconButton, ListItem, ListItemButton, ListItemIcon, ListItemText } from "@mui/material";
import { FormattedMessage, useIntl } from "react-intl";
import FaIcon from "../icons/FaIcon";
import { useSecondPress } from "./useSecondPress";

type ConfirmDeleteButtonProps = {
  /** "button" for an icon; otherwise an entry of a list. */
  variant?: string;
  onDelete: () => void;
  className?: string;
  /**
   * Only an explicit false removes the line above the entry; left out, it is drawn. The icon form
   * ignores it.
   */
  border?: boolean;
  /**
   * Id of the text on the first button; the confirming text stays the same whatever is given.
   */
  deleteId?: string;
};

/** Deletes only after a second tap. */
export default function ConfirmDeleteButton(props: ConfirmDeleteButtonProps) {
  const { variant, onDelete, className, border, deleteId = "dispatch.edit.delete" } = props;
  const { isAsking, takesFocus, ask, cancel, confirm } = useSecondPress(onDelete);
  const intl = useIntl();
  const cancelText = intl.formatMessage({ id: "button.cancel", defaultMessage: "Cancel" });
  const confirmText = intl.formatMessage({ id: "confirm-remove", defaultMessage: "Confirm remove" });
  const deleteText = intl.formatMessage({ id: deleteId, defaultMessage: "Delete" });

  if (variant === "button") {
    const size = { width: 48, height: 48, fontSize: 18 };
    // The pressed button vanishes with the change, so the focus needs a new place. It goes to
    // cancel, so that a repeated Enter doesn't delete.
    return isAsking ? (
      <span className={className}>
        <IconButton aria-label={confirmText} color="error" sx={size} onClick={confirm}>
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
        autoFocus={takesFocus}
        sx={{ ...size, color: "text.secondary" }}
        onClick={ask}
      >
        <FaIcon icon="trash" />
      </IconButton>
    );
  }

  const edge = border === false ? {} : { borderTop: 1, borderColor: "divider" };
  return isAsking ? (
    <ListItem component="div" className={className} sx={{ gap: 1, ...edge }}>
      <Button variant="outlined" color="error" onClick={confirm}>
        {confirmText}
      </Button>
      <Button variant="outlined" color="inherit" autoFocus onClick={cancel}>
        <FormattedMessage id="button.cancel" defaultMessage="Cancel" />
      </Button>
    </ListItem>
  ) : (
    <ListItemButton
      className={className}
      autoFocus={takesFocus}
      sx={{ color: "text.secondary", ...edge }}
      onClick={ask}
    >
      <ListItemIcon sx={{ minWidth: 36, color: "inherit" }}>
        <FaIcon icon="trash" />
      </ListItemIcon>
      <ListItemText primary={deleteText} />
    </ListItemButton>
  );
}
