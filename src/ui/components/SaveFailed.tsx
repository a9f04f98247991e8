import { Alert } from "@mui/material";
import { FormattedMessage } from "react-intl";

/** Says in a form that what was entered is not stored yet. */
export default function SaveFailed({ className }: { className?: string }) {
  return (
    <Alert severity="error" className={className}>
      <FormattedMessage id="error.saving" defaultMessage="There was a problem saving. Please try again." />
    </Alert>
  );
}
