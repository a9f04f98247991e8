import { Button } from "@mui/material";
import { FormattedMessage } from "react-intl";
import type { Latest } from "../../core/support/state/useLatest";

export type IncompleteNoteProps = Pick<Latest<unknown>, "isComplete" | "loading" | "retry">;

/** A line where part of what stands below it couldn't be loaded, or is older than it should be. */
export default function IncompleteNote({ isComplete, loading, retry }: IncompleteNoteProps) {
  if (isComplete || loading) return null;
  return (
    <div role="status" className="part-failed incomplete-note">
      <p>
        <FormattedMessage id="load.incomplete" defaultMessage="Not everything could be loaded." />
      </p>
      <Button size="small" onClick={retry}>
        <FormattedMessage id="button.try-again" defaultMessage="Try again" />
      </Button>
    </div>
  );
}
