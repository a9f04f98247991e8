import { Alert, Snackbar } from "@mui/material";
import { FormattedMessage } from "react-intl";

type SaveErrorSnackbarProps = {
  show: boolean;
  onClose: () => void;
  /** Id of another text. */
  resource?: string;
};

/** Says above everything that something is not stored, until it is closed. */
export default function SaveErrorSnackbar({ show, onClose, resource }: SaveErrorSnackbarProps) {
  return (
    <Snackbar open={show} onClose={onClose} anchorOrigin={{ vertical: "top", horizontal: "center" }}>
      <Alert severity="error" onClose={onClose}>
        <FormattedMessage
          id={resource ?? "error.saving"}
          defaultMessage="There was a problem saving. Please try again."
        />
      </Alert>
    </Snackbar>
  );
}
