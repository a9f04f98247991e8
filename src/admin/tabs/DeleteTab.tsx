import { Alert, Button } from "@mui/material";
import { type MouseEvent, useState } from "react";
import { FormattedMessage } from "react-intl";
import { Log } from "../../core/support/Log";
import type { AdminTabProps } from "../frame/AdminTabProps";
import "./tabs.css";

type Stage = "asking" | "confirming" | "cancelled" | "deleting" | "failed";

/** Deletes the record, after a second press. */
export default function DeleteTab({ destroy }: AdminTabProps) {
  const [stage, setStage] = useState<Stage>("asking");
  const isDeleting = stage === "deleting";

  async function remove(event: MouseEvent) {
    // The confirmation appears under the pointer: the second half of a double click confirms nothing.
    if (event.detail === 2) return;
    setStage("deleting");
    try {
      await destroy();
    } catch (failure) {
      Log.error(failure);
      setStage("failed");
    }
  }

  return (
    <>
      <h3 className="tab-title">
        <FormattedMessage id="admin.delete.title" defaultMessage="Delete entity" />
      </h3>
      <p className="danger-text">
        <FormattedMessage
          id="admin.delete.warning"
          defaultMessage="Danger zone, this will fully delete the object from this Org."
        />
      </p>
      {stage === "failed" && (
        <Alert severity="error" className="mb-3">
          <FormattedMessage
            id="admin.delete.failed"
            defaultMessage="It could not be deleted. Please try again."
          />
        </Alert>
      )}
      {stage === "confirming" || isDeleting ? (
        <div className="tab-buttons fading-in">
          <Button variant="contained" color="error" disabled={isDeleting} onClick={remove}>
            <FormattedMessage id="admin.delete.confirm" defaultMessage="Yes, really delete" />
          </Button>
          {/* The button that had the focus is gone. */}
          <Button autoFocus color="inherit" disabled={isDeleting} onClick={() => setStage("cancelled")}>
            <FormattedMessage id="button.cancel" defaultMessage="Cancel" />
          </Button>
        </div>
      ) : (
        <Button
          variant="contained"
          color="error"
          autoFocus={stage !== "asking"}
          onClick={() => setStage("confirming")}
        >
          <FormattedMessage id="button.delete" defaultMessage="Delete" />
        </Button>
      )}
    </>
  );
}
