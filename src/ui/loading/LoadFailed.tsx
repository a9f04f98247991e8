import { Button } from "@mui/material";
import { useEffect } from "react";
import { FormattedMessage } from "react-intl";
import { Refusal } from "../../core/server/Refusal";
import { followRelease, MissingFile } from "../../core/start/followRelease";
import { Log } from "../../core/support/Log";
import { NotThere } from "../../core/support/state/NotThere";
import FaIcon from "../icons/FaIcon";

type LoadFailedProps = { error?: unknown; onRetry?: () => void };

/** Says in plain words that something didn't load. What went wrong in detail goes to the log. */
export default function LoadFailed({ error, onRetry }: LoadFailedProps) {
  useEffect(() => {
    if (error) Log.error(error);
  }, [error]);
  const tryAgain = () => {
    if (error instanceof MissingFile) void followRelease({ isWished: true });
    onRetry?.();
  };
  return (
    <div role="alert" className="empty-state">
      <FaIcon icon="exclamation-circle" className="empty-state-icon" />
      <p className="text-muted">
        {error instanceof NotThere || error instanceof Refusal ? (
          <FormattedMessage
            id="error.not-there"
            defaultMessage="This isn't here any more, or it isn't open to you."
          />
        ) : (
          <FormattedMessage
            id="error.unable-to-load"
            defaultMessage="There was a problem loading the content. Please try again."
          />
        )}
      </p>
      {onRetry && (
        <Button variant="outlined" onClick={tryAgain}>
          <FormattedMessage id="button.try-again" defaultMessage="Try again" />
        </Button>
      )}
    </div>
  );
}
