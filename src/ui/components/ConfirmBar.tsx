import { Button } from "@mui/material";
import type { ReactNode } from "react";
import { FormattedMessage } from "react-intl";

export type ConfirmBarProps = {
  question: ReactNode;
  /** What the confirming button says; name the action ("Remove member"), not "Yes". */
  confirm: ReactNode;
  onConfirm: () => void;
  onCancel: () => void;
  /** The action removes something. */
  danger?: boolean;
  busy?: boolean;
};

/** Asks in place, where a dialog would be too much. */
export default function ConfirmBar(props: ConfirmBarProps) {
  const { question, confirm, onConfirm, onCancel, danger, busy } = props;
  return (
    <div
      role="alertdialog"
      aria-label={typeof question === "string" ? question : undefined}
      className="confirm-bar"
    >
      <span className="confirm-bar-question">{question}</span>
      <Button color="inherit" disabled={busy} autoFocus onClick={onCancel}>
        <FormattedMessage id="button.cancel" defaultMessage="Cancel" />
      </Button>
      <Button variant="contained" color={danger ? "error" : "primary"} disabled={busy} onClick={onConfirm}>
        {confirm}
      </Button>
    </div>
  );
}
