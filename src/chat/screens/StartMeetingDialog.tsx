import { Button, TextField } from "@mui/material";
import { useState } from "react";
import { FormattedMessage } from "react-intl";
import ResponsiveDialog from "../../ui/dialogs/ResponsiveDialog";

type StartMeetingDialogProps = {
  open: boolean;
  /** Gets the meeting's title. */
  onClose: (title: string) => void;
  onCancel: () => void;
};

export default function StartMeetingDialog({ open, onClose, onCancel }: StartMeetingDialogProps) {
  const [title, setTitle] = useState("");
  return (
    <ResponsiveDialog
      open={open}
      close={onCancel}
      arrow
      variant="prompt"
      title={<FormattedMessage id="meeting.start" defaultMessage="Start meeting" />}
    >
      <form
        className="prompt-form"
        onSubmit={(event) => {
          event.preventDefault();
          // The second half of a double click meets the dialog while it closes.
          if (open) onClose(title);
        }}
      >
        <TextField
          fullWidth
          autoFocus
          multiline
          rows={4}
          label={<FormattedMessage id="meeting.purpose" defaultMessage="Meeting title" />}
          value={title}
          onChange={(event) => setTitle(event.target.value)}
        />
        <Button type="submit" variant="contained" disabled={!title}>
          <FormattedMessage id="button.start" defaultMessage="Start" />
        </Button>
      </form>
    </ResponsiveDialog>
  );
}
