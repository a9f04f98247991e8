import { Alert } from "@mui/material";
import { FormattedMessage } from "react-intl";

/** For who opens a task again that is done. */
export default function CompletedNote({ status }: { status?: string }) {
  if (status !== "complete") return null;
  return (
    <Alert severity="success">
      <FormattedMessage id="guided.completed" defaultMessage="You've completed this already" />
    </Alert>
  );
}
