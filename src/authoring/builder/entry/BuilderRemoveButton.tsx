import { Button } from "@mui/material";
import { useState } from "react";
import { FormattedMessage } from "react-intl";

/** Removes the selected entry, after a second press. */
export default function BuilderRemoveButton({ onRemove }: { onRemove: () => void }) {
  const [isAsking, setAsking] = useState<boolean>();
  if (!isAsking) {
    return (
      <Button
        size="small"
        variant="outlined"
        color="error"
        autoFocus={isAsking === false}
        onClick={() => setAsking(true)}
      >
        <FormattedMessage id="button.delete" defaultMessage="Delete" />
      </Button>
    );
  }
  return (
    <>
      <Button size="small" color="inherit" autoFocus onClick={() => setAsking(false)}>
        <FormattedMessage id="button.cancel" defaultMessage="Cancel" />
      </Button>
      <Button
        size="small"
        variant="contained"
        color="error"
        // It appears under the pointer: the second half of a double click confirms nothing.
        onClick={({ detail }) => detail !== 2 && onRemove()}
      >
        <FormattedMessage id="builder.remove" defaultMessage="Yes, remove" />
      </Button>
    </>
  );
}
