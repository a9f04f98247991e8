import { Alert, Snackbar } from "@mui/material";
import { failureText } from "../loading/failureText";

type SaveErrorSnackbarProps = {
  failure?: Error;
  onClose: () => void;
};

/** Says above everything that something is not stored, until it is closed. */
export default function SaveErrorSnackbar({ failure, onClose }: SaveErrorSnackbarProps) {
  return (
    <Snackbar
      open={Boolean(failure)}
      onClose={onClose}
      anchorOrigin={{ vertical: "top", horizontal: "center" }}
    >
      <Alert severity="error" onClose={onClose}>
        {failureText(failure)}
      </Alert>
    </Snackbar>
  );
}
