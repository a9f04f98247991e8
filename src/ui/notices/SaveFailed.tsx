import { Alert } from "@mui/material";
import { failureText } from "../loading/failureText";

type SaveFailedProps = {
  /** Why, where that is known. */
  failure?: unknown;
  /** What is said unless the server has a reason of its own. */
  text?: string;
  className?: string;
};

/** Says in a form that what was entered is not stored yet. */
export default function SaveFailed({ failure, text, className }: SaveFailedProps) {
  return (
    <Alert severity="error" className={className}>
      {failureText(failure, text)}
    </Alert>
  );
}
