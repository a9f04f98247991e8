import { Button } from "@mui/material";
import { useState } from "react";
import { FormattedMessage } from "react-intl";

export type ScheduleButtonsProps = {
  disabled: boolean;
  /** Something would be lost by closing. */
  hasEdits: boolean;
  onAdd: () => void;
  close?: boolean;
  delete?: boolean;
  onAction?: (name: "close" | "delete") => void;
};

/** What can be done with a whole schedule. What can't be taken back needs a second tap. */
export default function ScheduleButtons(props: ScheduleButtonsProps) {
  const { disabled, hasEdits, onAdd, close, delete: canDelete, onAction } = props;
  const [asked, setAsked] = useState<"close" | "delete">();
  if (asked) {
    return (
      <div className="schedule-buttons">
        <Button autoFocus onClick={() => setAsked(undefined)}>
          {asked === "close" ? (
            <FormattedMessage id="dispatch.keep-editing" defaultMessage="Keep editing" />
          ) : (
            <FormattedMessage id="button.cancel" defaultMessage="Cancel" />
          )}
        </Button>
        <Button color="error" disabled={disabled} onClick={() => onAction?.(asked)}>
          {asked === "close" ? (
            <FormattedMessage id="button.discard" defaultMessage="Discard" />
          ) : (
            <FormattedMessage id="schedules.delete" defaultMessage="Yes, really delete" />
          )}
        </Button>
      </div>
    );
  }
  return (
    <div className="schedule-buttons">
      {/* Also while the schedule is saved, as it is after each entry: the next one is written at once. */}
      <Button variant="outlined" onClick={onAdd}>
        <FormattedMessage id="button.add-schedule" defaultMessage="Add schedule" />
      </Button>
      {close && (
        <Button disabled={disabled} onClick={() => (hasEdits ? setAsked("close") : onAction?.("close"))}>
          <FormattedMessage id="button.close" defaultMessage="Close" />
        </Button>
      )}
      {canDelete && (
        <Button color="error" disabled={disabled} onClick={() => setAsked("delete")}>
          <FormattedMessage id="button.delete" defaultMessage="Delete" />
        </Button>
      )}
    </div>
  );
}
