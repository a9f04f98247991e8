import { Button, Dialog, DialogActions, DialogTitle } from "@mui/material";
import { useState } from "react";
import { FormattedMessage } from "react-intl";
import { useStore } from "../../core/support/state/Store";
import { useLeaveGuard } from "../../ui/layout/useLeaveGuard";
import { leaveQuestion, unsavedWork } from "../frame/unsavedWork";

/** Asks what to do with unsaved changes before something else takes their place. */
export default function LeaveDialog() {
  useLeaveGuard(unsavedWork);
  const question = useStore(leaveQuestion);
  const [isSaving, setSaving] = useState(false);
  if (!question) return null;
  const { work, answer } = question;
  const save = async () => {
    setSaving(true);
    answer(await work.save());
    setSaving(false);
  };
  return (
    <Dialog open maxWidth="xs" fullWidth onClose={() => answer(false)}>
      <DialogTitle component="h2">
        <FormattedMessage
          id="console.leave"
          defaultMessage="Save the changes to “{name}”?"
          values={{ name: work.name || "----" }}
        />
      </DialogTitle>
      <DialogActions>
        <Button
          color="inherit"
          disabled={isSaving}
          onClick={() => {
            work.discard();
            answer(true);
          }}
        >
          <FormattedMessage id="dispatch.discard" defaultMessage="Discard changes" />
        </Button>
        <Button color="inherit" disabled={isSaving} onClick={() => answer(false)}>
          <FormattedMessage id="dispatch.keep-editing" defaultMessage="Keep editing" />
        </Button>
        <Button variant="contained" autoFocus loading={isSaving} onClick={save}>
          <FormattedMessage id="button.save" defaultMessage="Save" />
        </Button>
      </DialogActions>
    </Dialog>
  );
}
